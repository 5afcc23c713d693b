using Orvane.Belongings;

namespace Orvane;

/// <summary>The player's missions. They are saved whenever the player is.</summary>
public sealed class MissionData() : SingleData<MissionData>("missionData")
{
    private readonly MissionBelongings _missions = new();

    public MissionBelongings Missions => _missions;
}
