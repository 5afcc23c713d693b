namespace Orvane;

/// <summary>The counters that measure mission progress.</summary>
public sealed class Achievement
{
    private Dictionary<MissionGroup, int> _normalAchievements = [];

    /// <summary>Keyed by the day in the daily-mission cycle.</summary>
    private Dictionary<int, Dictionary<MissionGroup, int>> _dailyAchievements = [];

    public int GetValue(MissionForm form) => GetValue(form.type, form.group, form.day);

    public int GetValue(MissionType type, MissionGroup group, int day) => type switch
    {
        MissionType.Normal => _normalAchievements.GetValueOrDefault(group),
        MissionType.Daily => _dailyAchievements.GetValueOrDefault(day < 0 ? Today : day)?.GetValueOrDefault(group) ?? 0,
        _ => 0,
    };

    public void SetNormalAchievements(IReadOnlyDictionary<MissionGroup, int> counts) =>
        _normalAchievements = counts.Where(count => (int)count.Key < (int)MissionType.Daily).ToDictionary();

    public void SetDailyAchievements(IReadOnlyDictionary<int, Dictionary<MissionGroup, int>> counts) =>
        _dailyAchievements = counts.ToDictionary();

    /// <summary>Adds to a counter locally. Ignored during the tutorial, except for the catalogue counter.</summary>
    public void AddToRecord(MissionGroup group, int value, bool forceSend)
    {
        if (GameData.Instance.Player.GameStatus != GameStatus.PLAY && group != MissionGroup.Dictionary)
            return;
        var counts = _normalAchievements;
        if ((int)group >= (int)MissionType.Daily && !_dailyAchievements.TryGetValue(Today, out counts))
            _dailyAchievements[Today] = counts = [];
        counts[group] = counts.GetValueOrDefault(group) + value;
    }

    public void RecordDictionaryCount(int count) => AddToRecord(MissionGroup.Dictionary, count, forceSend: false);

    public void RecordApHeal() => AddToRecord(MissionGroup.ApHeal, 1, forceSend: true);

    public void RecordPartyPowerUp(Party party)
    {
        var (element, rarity) = (party.SpecForm.elementType, party.SpecForm.rarity);
        Record($"{element}{rarity}PartyDefaultMaxLevel");
        Record($"Daily{rarity}PartyDefaultMaxLevel");
    }

    public void RecordPartyEvolve(Party party) => Record($"{party.SpecForm.rarity}PartyEvolved");

    public void RecordPartyMaxGradeUp(Party party) => Record($"{party.SpecForm.rarity}PartyGradeUpMax");

    public void RecordShipPowerUp(ShipEquipmentType type) => Record($"Ship{type}MaxLevel");

    public void RecordSkillUse() => AddToRecord(MissionGroup.DailySkillUse, 1, forceSend: false);

    public void RecordBombUse() => AddToRecord(MissionGroup.DailyBombUse, 1, forceSend: false);

    public void RecordBattleItemGot(MissionGroup group)
    {
        if (group is >= MissionGroup.DailyHealItemGot and <= MissionGroup.DailySpeedUpItemGot)
            AddToRecord(group, 1, forceSend: false);
    }

    public void RecordMagicUse() => AddToRecord(MissionGroup.DailyMagicUse, 1, forceSend: false);

    private static int Today => GameData.Instance.Player.DailyMissionDay % Consts.DailyMissionsDuration;

    /// <summary>Increments the counter of this name, if there is one; some unit and ship types have none.</summary>
    private void Record(string group)
    {
        if (Enum.TryParse<MissionGroup>(group, out var counter))
            AddToRecord(counter, 1, forceSend: true);
    }
}
