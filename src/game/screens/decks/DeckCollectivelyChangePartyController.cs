namespace Orvane;

/// <summary>Rebuilds a whole deck, slot after slot.</summary>
public sealed class DeckCollectivelyChangePartyController : DeckEditController
{
    public static string PrefabName => "DeckCollectivelyChangeParty";
}
