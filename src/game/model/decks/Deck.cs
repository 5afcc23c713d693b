using Orvane.Assets;
using Orvane.Nets;

namespace Orvane;

/// <summary>The player's six decks of five slots. The slots refer to the same instances as the list of owned units.</summary>
public sealed class Deck
{
    private readonly List<Party?[]> _decks = [.. Enumerable.Range(0, Consts.DeckCount).Select(_ => new Party?[Consts.DeckPartyCount])];
    private int _currentId;

    [NotSaved]
    private HashSet<Party?>? _cache;

    /// <summary>The selected deck. An index out of range is ignored.</summary>
    public int CurrentId
    {
        get => _currentId;
        set
        {
            if (value is >= 0 and < Consts.DeckCount)
                _currentId = value;
        }
    }

    /// <summary>The slots of a deck, not a copy. Call <see cref="ClearCache"/> after writing to them.</summary>
    public Party?[] this[int deckId] => _decks[deckId];

    public Party?[] Current => _decks[_currentId];

    public bool IsEmpty => Array.TrueForAll(Current, party => party is null);

    /// <summary>The units of all decks; contains null if any slot is empty.</summary>
    public HashSet<Party?> HashSet
    {
        get
        {
            if (_cache is null)
                CreateCache();
            return _cache!;
        }
    }

    public Party?[] GetCurrentParties(bool exceptEmpty) => exceptEmpty ? [.. Current.OfType<Party>()] : Current;

    public bool Contains(Party party) => HashSet.Contains(party);

    public void CreateCache() => _cache = [.. _decks.SelectMany(deck => deck)];

    public void ClearCache() => _cache = null;

    /// <summary>
    /// Replaces a deck's units, saves, and tells the server. If the player cancels, the request is sent once more before the
    /// synchronisation, which would otherwise undo the change behind the screen that shows it.
    /// </summary>
    public void Update(int deckId, Party?[] parties)
    {
        parties.CopyTo(_decks[deckId], 0);
        ClearCache();
        var request = new Decks.UpdateRequest(deckId, parties);
        Net.Instance.AddRequest(request, onCancel: () => Net.Instance.AddRequest(request)).Request(Net.RequestingLevel.Should);
        GameData.Instance.Save();
    }

    /// <summary>Puts a unit into a slot. If it is in another slot already, the two slots swap, so no unit is in a deck twice.</summary>
    public static void Place(Party?[] slots, int slotId, Party? party)
    {
        if (party is not null && Array.IndexOf(slots, party) is >= 0 and var previous)
            slots[previous] = slots[slotId];
        slots[slotId] = party;
    }

    public static bool DeckHasVacancy(int deckId) => Array.Exists(GameData.Instance.Parties.Deck[deckId], party => party is null);

    /// <summary>
    /// Loads the decks from the server. A unit that the player doesn't own leaves its slot empty; decks and slots out of range
    /// are ignored.
    /// </summary>
    public void Parse(IEnumerable<Dictionary<string, object?>> decks)
    {
        foreach (var data in decks)
        {
            var (deckId, ids) = (data.Int("deck_id"), data.Ints("party_ids"));
            if (deckId is < 0 or >= Consts.DeckCount || ids.Length > Consts.DeckPartyCount)
                Game.Current.Log.Warning($"The server sent an invalid deck: id {deckId}, {ids.Length} units.");
            if (deckId is < 0 or >= Consts.DeckCount)
                continue;
            for (var slot = 0; slot < Math.Min(ids.Length, Consts.DeckPartyCount); slot++)
                _decks[deckId][slot] = GameData.Instance.Parties.Find(ids[slot]);
        }
        ClearCache();
    }

    public void AddCurrentAssetToRequest(Asset.DependencyMode dependencyMode) => AddToRequest(Current, dependencyMode);

    /// <summary>Requests the assets slot by slot: the first unit of every deck, then the second, and so on.</summary>
    public void AddMultiAssetToRequest(Asset.DependencyMode dependencyMode) =>
        AddToRequest(Enumerable.Range(0, Consts.DeckPartyCount).SelectMany(slot => _decks.Select(deck => deck[slot])), dependencyMode);

    public void AddAssetToRequest(Asset.DependencyMode dependencyMode) => AddToRequest(_decks.SelectMany(deck => deck), dependencyMode);

    /// <summary>Requests only the units' flipbooks.</summary>
    public void AddFlipbookAssetToRequest()
    {
        foreach (var party in _decks.SelectMany(deck => deck).OfType<Party>())
            party.SpecForm.FlipbookRef.AddAssetToRequest();
    }

    private static void AddToRequest(IEnumerable<Party?> parties, Asset.DependencyMode dependencyMode)
    {
        foreach (var party in parties.OfType<Party>())
            Form.AddToRequest<PartyForm>(party.Id, dependencyMode);
    }
}
