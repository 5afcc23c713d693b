using Orvane.Assets;

namespace Orvane;

/// <summary>A goal: bring a counter to a value, get a reward, and the next missions with it.</summary>
public sealed class MissionForm : Form
{
    public readonly MissionType type;
    public readonly string description = "";

    /// <summary>How hard it is.</summary>
    public readonly int star;
    public readonly int targetValue;
    public readonly MissionCategory category;

    /// <summary>The counter that the mission reads.</summary>
    public readonly MissionGroup group;
    public readonly ResourceType rewardResource;
    public readonly int rewardId;
    public readonly int rewardCount;
    public readonly int orderNumber;

    /// <summary>The day 0 to 29 of a daily mission.</summary>
    public readonly int day;
    public readonly int groupLevel;

    /// <summary>A daily mission that pays only in the first round of its days.</summary>
    public readonly bool onlyOnce;
    [NonDependency]
    private readonly MissionContainers _gainedMissions = new();

    public MissionForm?[] GainedMissions => _gainedMissions.Forms;

    public override string ToString() =>
        $"MissionForm id: {id}, type: {type}, description: {description}, star: {star}, targetValue: {targetValue}, category: {category}, " +
        $"group: {group}, rewardId: {rewardId}, day: {day}, groupLevel: {groupLevel}";
}

public sealed class MissionContainer : Container<MissionForm>;

public sealed class MissionContainers : Containers<MissionContainer, MissionForm>;
