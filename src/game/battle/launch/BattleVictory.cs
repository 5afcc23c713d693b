namespace Orvane.Battles;

/// <summary>Settles a won battle: grants the rewards, reports them to the server and saves the result for its screens.</summary>
internal static class BattleVictory
{
    /// <summary>Calls back after the server has booked the win. Until then the saved battle stays, so that it can be resumed.</summary>
    public static void Settle(Battle battle, Action completed)
    {
        var (parameter, reward) = (battle.Parameter, GameData.Instance.BattleReward);
        var ship = DefenseLineUnit.Instance!;
        parameter.sharedProperty!.battleTime = battle.BattleTime;
        reward.Gain(battle.Chapter, battle.BattleTime.ElapsedTime, ship.Status!, parameter, NetplayUtil.PlayerIndex);
        RecordAchievements(battle, ship);

        var net = Net.Instance;
        net.AddRequest(new ResultRequest(reward, battle.Chapter, battle.Friend, parameter.battleMode), onCancel: LeaveUnsettled);
        KillCountEventReward[] killCountRewards = [];
        if (KillCountEvent.Current is { } running)
        {
            var kills = new KillCountEvents.UpdateRequest
            {
                DestroyedEnemyCount = battle.UnitManager.DestroyedEnemyCount,
                DestroyedBossCount = battle.UnitManager.DestroyedBossCount,
                killCountEventForm = running,
            };
            net.AddRequest(kills, response => killCountRewards = response.Rewards);
        }
        net.Next(() =>
        {
            GameData.Instance.Save();
            BattleData.Instance.Remove(isClearInstance: true);
            ResultData.Instance.Set(parameter, reward, killCountRewards);
            ResultData.Instance.Save();
            completed();
        });
        net.Request(Net.RequestingLevel.MustWithoutLoading, LoadingType.None);
    }

    private static void RecordAchievements(Battle battle, DefenseLineUnit ship)
    {
        var achievement = GameData.Instance.Achievement;
        achievement.RecordDestroyedEnemy(battle.UnitManager.DestroyedEnemyCount);
        if (ship.Life == ship.TotalLife)
            achievement.RecordNoDamageClear();
        if (battle.Friend is not null)
            achievement.RecordQuestClearWithHelp();
        achievement.RecordBossDestroy(battle.UnitManager.DestroyedBossCount);
        achievement.RecordQuestClear(battle.Parameter);
    }

    /// <summary>The server has booked nothing. The title undoes the rewards by synchronising, and offers to resume.</summary>
    private static void LeaveUnsettled()
    {
        NetplayManager.Instance!.Disconnect();
        Frameworks.Controller.Create(ScreenNames.Title);
    }
}
