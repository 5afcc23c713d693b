namespace Orvane;

// Which counters each event of the game advances.
public sealed partial class Achievement
{
    /// <summary>The number of single draws that a multiple diamond draw counts as.</summary>
    private const int MultiGachaCount = 10;

    private static readonly (string Name, MissionGroup Normal, MissionGroup? Daily)[] Tribes =
    [
        ("動物", MissionGroup.TribalAnimalDestroy, MissionGroup.DailyTribalAnimalDestroy),
        ("ドラゴン", MissionGroup.TribalDragonDestroy, MissionGroup.DailyTribalDragonDestroy),
        ("幻想", MissionGroup.TribalFantasyDestroy, MissionGroup.DailyTribalFantasyDestroy),
        ("物質", MissionGroup.TribalMaterialDestroy, MissionGroup.DailyTribalMaterialDestroy),
        ("機械", MissionGroup.TribalMachineDestroy, null),
        ("妖魔", MissionGroup.TribalMonsterDestroy, null),
        ("自然", MissionGroup.TribalNatureDestroy, MissionGroup.DailyTribalNatureDestroy),
        ("獣人", MissionGroup.TribalTherianthropyDestroy, MissionGroup.DailyTribalTherianthropyDestroy),
        ("不死", MissionGroup.TribalUndeadDestroy, null),
    ];

    /// <summary>The name of the tribe whose defeats a counter counts, or null.</summary>
    public static string? FindTribe(MissionGroup group) => Array.Find(Tribes, tribe => tribe.Normal == group || tribe.Daily == group).Name;

    /// <summary>Counts at most one login per calendar date, and none while the last counted one lies in the future.</summary>
    public void RecordLogin()
    {
        var (data, now) = (GameData.Instance, ServerTime.Now);
        if (data.LastTotalLoginUpdatedAt.Date >= now.Date)
            return;
        Count(MissionGroup.TotalLogin);
        data.LastTotalLoginUpdatedAt = now;
        data.Save();
    }

    /// <summary>The first call also counts rank 1, so that the lifetime counter equals the rank.</summary>
    public void RecordUserRank(int previousRank, int currentRank)
    {
        var gained = currentRank - previousRank + (_normalAchievements.ContainsKey(MissionGroup.UserRank) ? 0 : 1);
        Count(MissionGroup.UserRank, gained);
        Count(MissionGroup.DailyUserRankUp, gained);
    }

    public void RecordLeaderChange() => AddToRecordForceSend(MissionGroup.LeaderChange);
    public void RecordContinue() => AddToRecordForceSend(MissionGroup.Continue);
    public void RecordReview() => AddToRecordForceSend(MissionGroup.Review);
    public void RecordApHeal() => AddToRecordForceSend(MissionGroup.ApHeal);
    public void RecordBrowseLink(LimitedMission mission) => AddToRecordForceSend(mission);
    public void RecordDictionaryCount(int count) => Count(MissionGroup.Dictionary, count);

    public void RecordStory(StoryForm story)
    {
        foreach (var mission in OwnedLimitedMissions.FindAchivableAll(MissionGroup.LimitedReadStory))
        {
            if (new LimitedMission.ReadStoryParameter(mission.OptionValue).StoryId == story.id)
                AddToRecord(mission, 1, forceSend: false);
        }
    }

    public void RecordPricedCoinGacha() => AddToRecordForceSend(MissionGroup.DailyPricedCoinGacha);
    public void RecordDuvereCoinGacha(int count) => AddToRecord(MissionGroup.DailyDuvereCoinGacha, count, forceSend: true);

    public void RecordPricedCoinMultiGacha()
    {
        AddToRecord(MissionGroup.DailyPricedCoinGacha, MultiGachaCount, forceSend: true);
        AddToRecordForceSend(MissionGroup.DailyPricedCoinGacha11);
    }

    /// <summary>Call when a unit reaches its default level cap.</summary>
    public void RecordPartyPowerUp(Party party)
    {
        var (element, rarity) = (party.SpecForm.elementType, party.SpecForm.rarity);
        CountByName($"{element}{rarity}PartyDefaultMaxLevel", forceSend: true);
        CountByName($"Daily{rarity}PartyDefaultMaxLevel", forceSend: true);
    }

    public void RecordPartyEvolve(Party party) => CountByName($"{party.SpecForm.rarity}PartyEvolved", forceSend: true);
    public void RecordPartyMaxGradeUp(Party party) => CountByName($"{party.SpecForm.rarity}PartyGradeUpMax", forceSend: true);

    /// <summary>Call when a piece of equipment reaches its highest level.</summary>
    public void RecordShipPowerUp(ShipEquipmentType type) => CountByName($"Ship{type}MaxLevel", forceSend: true);

    public void RecordFollowerHelp() => Count(MissionGroup.DailyFollowHelp);
    public void RecordPlayMulti() => Count(MissionGroup.QuestPlayMulti);
    public void RecordSkillUse() => Count(MissionGroup.DailySkillUse);
    public void RecordBombUse() => Count(MissionGroup.DailyBombUse);
    public void RecordMagicUse() => Count(MissionGroup.DailyMagicUse);
    public void RecordCombo(LimitedMission mission) => AddToRecord(mission, 1, forceSend: false);
    public void RecordBossDestroy(int count) => Count(MissionGroup.DailyBossDestroy, count);
    public void RecordQuestClearWithHelp() => Count(MissionGroup.QuestClearWithHelp);
    public void RecordNoDamageClear() => Count(MissionGroup.DailyNoDamageClear);

    public void RecordBattleItemGot(MissionGroup group)
    {
        if (group is >= MissionGroup.DailyHealItemGot and <= MissionGroup.DailySpeedUpItemGot)
            Count(group);
    }

    /// <param name="counts">The number of defeated enemies by tribe type.</param>
    public void RecordDestroyedEnemy(IReadOnlyDictionary<int, int> counts)
    {
        var tribeTypes = Asset.Load<TribalDictionary>("TribalDictionary.asset")!;
        foreach (var (name, normal, daily) in Tribes)
        {
            var count = counts.GetValueOrDefault(tribeTypes.GetTribalType(name));
            Count(normal, count);
            if (daily is { } group)
                Count(group, count);
        }
    }

    /// <summary>Call after a win, while the battle still exists.</summary>
    public void RecordQuestClear(BattleParameter parameter) => RecordQuestClear(parameter, Battles.IBattle.Instance.ElapsedTime);

    public void RecordQuestClear(BattleParameter parameter, float elapsedTime)
    {
        var chapter = parameter.Chapter?.Form;
        Count(MissionGroup.QuestClear);
        Count(MissionGroup.DailyQuestClear);
        if (chapter?.Quest is { } quest)
            CountByName($"Daily{quest.QuestType}QuestClear", forceSend: false);
        if (parameter.questParameter?.battleMode == BattleMode.Multi)
        {
            RecordPlayMulti();
            Count(parameter.IsMasterClient ? MissionGroup.DailyMultiHostQuestClear : MissionGroup.DailyMultiGuestQuestClear);
        }
        if (chapter?.CalculateStarCount(elapsedTime) == Consts.StarCount)
            Count(MissionGroup.DailyTripleStarQuestClear);
        foreach (var mission in OwnedLimitedMissions.FindAchivableAll(MissionGroup.LimitedMasochismClear))
        {
            if (new LimitedMission.MasochismClearParameter(mission.OptionValue).IsMetBy(parameter))
                AddToRecord(mission, 1, forceSend: false);
        }
    }

    /// <summary>Adds to a counter and leaves the request for a later batch.</summary>
    private void Count(MissionGroup group, int value = 1) => AddToRecord(group, value, forceSend: false);

    /// <summary>Increments the counter of this name, if there is one; some rarities, elements and quest types have none.</summary>
    private void CountByName(string group, bool forceSend)
    {
        if (Enum.TryParse<MissionGroup>(group, out var counter))
            AddToRecord(counter, 1, forceSend);
    }
}
