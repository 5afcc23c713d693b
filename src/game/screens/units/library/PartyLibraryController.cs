namespace Orvane;

/// <summary>The catalogue of all cats.</summary>
public sealed class PartyLibraryController : PopupController
{
    public static string PrefabName => "PartyLibrary";

    private void OnPressBackBtn() => Frameworks.Controller.Create<PartyTopController>();

    /// <summary>Edits the setting of the other lists. The catalogue keeps its own order.</summary>
    private void OnPressSortBtn() => Create<PartySortController>();
}
