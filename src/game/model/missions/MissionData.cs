using Orvane.Belongings;

namespace Orvane;

/// <summary>The player's missions. Saved whenever <see cref="GameData"/> is saved.</summary>
public sealed class MissionData() : SingleData<MissionData>("missionData")
{
    private readonly MissionBelongings _missions = new();
    private readonly LimitedMissionBelongings _limitedMissions = new();

    public MissionBelongings Missions => _missions;
    public LimitedMissionBelongings LimitedMissions => _limitedMissions;
}
