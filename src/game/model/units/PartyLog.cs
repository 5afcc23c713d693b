namespace Orvane;

/// <summary>The unit catalogue: how many times the player has obtained each evolution stage of each family.</summary>
public sealed class PartyLog
{
    private readonly Dictionary<int, int> _log = [];

    /// <summary>Increments the count. A new entry also advances the catalogue missions.</summary>
    public void RecordParty(int specId)
    {
        if (!_log.ContainsKey(specId))
            GameData.Instance.Achievement.RecordDictionaryCount(1);
        _log[specId] = GetCount(specId) + 1;
    }

    /// <summary>Sets the count to the server's value.</summary>
    public void RecordParty(int specId, int count) => _log[specId] = count;

    public int GetCount(int specId) => _log.GetValueOrDefault(specId);

    public int GetPartyCount() => _log.Count;
}
