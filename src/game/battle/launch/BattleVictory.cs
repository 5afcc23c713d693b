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
        var seat = battle.Players.ToList().IndexOf(Netplay.Client.Me);
        reward.Gain(battle.Chapter, battle.BattleTime.ElapsedTime, ship.Status!, parameter, seat);
        RecordAchievements(battle, ship);

        var result = ResultData.Instance;
        result.Set(parameter, reward);
        result.IsPending = true;
        result.Save();

        var net = Net.Instance;
        net.AddRequest(
            new ResultRequest(reward, battle.Chapter, battle.Friend, parameter.battleMode), onCancel: BattleController.LeaveForTitle);
        if (KillCountEvent.Current is { } running)
        {
            var kills = new KillCountEvents.UpdateRequest
            {
                DestroyedEnemyCount = battle.UnitManager.DestroyedEnemyCount,
                DestroyedBossCount = battle.UnitManager.DestroyedBossCount,
                killCountEventForm = running,
            };
            net.AddRequest(kills, response => result.KillCountEventRewards = response.Rewards);
        }
        net.Next(() =>
        {
            GameData.Instance.Save();
            BattleData.Instance.Remove(isClearInstance: true);
            result.IsPending = false;
            result.Save();
            completed();
        });
        net.Request(Net.RequestingLevel.MustWithoutLoading, LoadingType.None);
    }

    /// <summary>
    /// Resolves a win whose reply never arrived. The player's data must be synchronised: if it includes the clear, the result is left
    /// to be shown, and otherwise the battle to be resumed. A guest's win leaves no such trace, so its result is dropped.
    /// </summary>
    public static void Recover()
    {
        var (result, battle) = (ResultData.Instance, BattleData.Instance);
        if (!result.IsPending)
            return;
        if (!battle.Exists() || result.Chapter?.Form?.Belonging?.CompleteCount != result.Chapter?.CompleteCount)
        {
            result.Remove();
            return;
        }
        result.IsPending = false;
        result.Save();
        battle.Remove(isClearInstance: true);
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
}
