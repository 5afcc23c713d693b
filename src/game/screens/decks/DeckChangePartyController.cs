namespace Orvane;

/// <summary>Replaces the unit in one slot of a deck.</summary>
public sealed class DeckChangePartyController : DeckEditController
{
    public static string PrefabName => "DeckChangeParty";
}
