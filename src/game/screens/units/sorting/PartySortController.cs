namespace Orvane;

/// <summary>The popup that edits the sort and filter setting of the unit lists.</summary>
public sealed class PartySortController : PopupController
{
    public static string PrefabName => "PartySort";
}

public sealed class PartySortParameter : ControllerParameter
{
    /// <summary>The list to sort again when the player confirms.</summary>
    public PartyIconList? list;
}
