using Orvane.Belongings;

namespace Orvane;

/// <summary>The player's missions. Saved whenever <see cref="GameData"/> is saved.</summary>
public sealed class MissionData() : SingleData<MissionData>("missionData")
{
    private readonly MissionBelongings _missions = new();

    public MissionBelongings Missions => _missions;
}
