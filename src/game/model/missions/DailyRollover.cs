namespace Orvane;

/// <summary>Advances the cycle of daily missions. A mission day lasts until the first rollover 24 hours or more after it began.</summary>
public static class DailyRollover
{
    /// <summary>The current day of the cycle, from 0.</summary>
    public static int Today => GameData.Instance.Player.DailyMissionDay % Consts.DailyMissionsDuration;

    /// <summary>Advances by one day, however long the player was away. Queues the report without sending it.</summary>
    public static void RunIfDue()
    {
        var (player, missions) = (GameData.Instance.Player, MissionData.Instance.Missions);
        if (!player.IsSpendDailyMission())
            return;
        var request = new Users.IncrementDailyMissionRequest();
        missions.ReplaceDailyMissions(player.DailyMissionDay, request);
        player.IncrementDailyMission();
        missions.ClearDailyMissions(player.DailyMissionDay, request);
        Net.Instance.AddRequest(request);
    }
}
