using Orvane.Assets;

namespace Orvane;

/// <summary>A mission: reaching the target value of a counter pays a reward and unlocks the next missions.</summary>
public sealed class MissionForm : Form
{
    public readonly MissionType type;
    public readonly string description = "";

    /// <summary>The difficulty rating.</summary>
    public readonly int star;
    public readonly int targetValue;
    public readonly MissionCategory category;

    /// <summary>The counter that the mission reads.</summary>
    public readonly MissionGroup group;
    public readonly ResourceType rewardResource;
    [ResourceId(nameof(rewardResource), nameof(rewardCount))]
    public readonly int rewardId;
    public readonly int rewardCount;
    public readonly int orderNumber;

    /// <summary>The day 0 to 29 of a daily mission.</summary>
    public readonly int day;
    public readonly int groupLevel;

    /// <summary>Whether a daily mission pays only during the first 30-day cycle.</summary>
    public readonly bool onlyOnce;
    [NonDependency]
    private readonly MissionContainers _gainedMissions = new();

    public MissionForm?[] GainedMissions => _gainedMissions.Forms;

    public override string ToString() =>
        $"MissionForm id: {id}, type: {type}, description: {description}, star: {star}, targetValue: {targetValue}, "
        + $"category: {category}, group: {group}, rewardId: {rewardId}, day: {day}, groupLevel: {groupLevel}";
}

public sealed class MissionContainer : Container<MissionForm>;

public sealed class MissionContainers : Containers<MissionContainer, MissionForm>;
