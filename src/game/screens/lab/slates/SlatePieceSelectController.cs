using Orvane.Assets;

namespace Orvane;

/// <summary>The popup with the pieces of each slate. Takes a <see cref="SlatePieceSelectParameter"/>.</summary>
public sealed class SlatePieceSelectController : PopupController
{
    public static string PrefabName => "SlatePieceSelect";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        var given = (SlatePieceSelectParameter)(parameter ??= new SlatePieceSelectParameter());
        given.slateList ??= GameData.Instance.Slates.FindListed();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var given = (SlatePieceSelectParameter)parameter!;
        Form.AddToRequest<SlateForm>(Around(given.slateList!, given.StartPage).Select(slate => slate.Id), Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }

    /// <summary>A page and its neighbours, which are the pages that must be loaded while it is shown.</summary>
    internal static IEnumerable<T> Around<T>(List<T> pages, int page) => pages.Take(Math.Max(0, page - 1)..(page + 2));
}
