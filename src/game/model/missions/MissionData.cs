using Orvane.Belongings;

namespace Orvane;

/// <summary>The player's missions. They are saved whenever the player is.</summary>
public sealed class MissionData : SaveData
{
    private const string SaveKey = "missionData";

    private static readonly Local<MissionData> Own = new(() => Load<MissionData>(SaveKey) ?? new MissionData());

    private readonly MissionBelongings _missions = new();

    private MissionData()
        : base(SaveKey)
    {
    }

    public static MissionData Instance => Own.Value;

    public MissionBelongings Missions => _missions;

    public override void Remove()
    {
        base.Remove();
        Own.Clear();
    }
}
