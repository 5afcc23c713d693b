namespace Orvane;

/// <summary>The catalogue of units: how often the player has got each stage of each family.</summary>
public sealed class PartyLog
{
    private readonly Dictionary<int, int> _log = [];

    /// <summary>Counts one more; the first of its kind is counted for missions too.</summary>
    public void RecordParty(int specId)
    {
        if (!_log.ContainsKey(specId))
            GameData.Instance.Achievement.RecordDictionaryCount(1);
        _log[specId] = GetCount(specId) + 1;
    }

    /// <summary>Takes over a count that the server knows.</summary>
    public void RecordParty(int specId, int count) => _log[specId] = count;

    public int GetCount(int specId) => _log.GetValueOrDefault(specId);

    public int GetPartyCount() => _log.Count;
}
