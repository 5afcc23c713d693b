namespace Orvane.Server;

/// <summary>What a present can hold.</summary>
public enum ResourceType
{
    LimitOver = 0,
    SpecialQuestItem = 1,
    EvolutiveItem = 2,
    NormalCoin = 3,
    PricedCoin = 4,
    Medal = 5,
    Party = 6,
    Ship = 7,
    GachaTicket = 8,
    TreasurePower = 9,
    DuvereCoin = 10,
    CustomizeItem = 11,
    ApHealItem = 12,
}

/// <summary>An entry of the present box. It expires after 30 days.</summary>
public sealed class Present
{
    public const int LifetimeSeconds = 30 * 24 * 60 * 60;

    public string PresentId { get; set; } = "";
    public ResourceType FormTypeId { get; set; }
    public int FormId { get; set; }
    public string Description { get; set; } = "";
    public int Amount { get; set; }
    public long CreatedAt { get; set; }

    internal bool IsExpired(long now) => CreatedAt + LifetimeSeconds < now;
}

/// <summary>A mission of the player. <see cref="ReceivedAt"/> is 0 until its reward is claimed.</summary>
public sealed class Mission
{
    public int MissionId { get; set; }
    public long ReceivedAt { get; set; }
    public long CreatedAt { get; set; }
}

public sealed class LimitedProgress
{
    public int AchievedCount { get; set; }
    public long ReceivedAt { get; set; }
}

/// <summary>Progress that starts afresh with each window of an event.</summary>
public abstract class WindowProgress<T>
{
    /// <summary>The start of the window, or 0 if it has none.</summary>
    public long BeganAt { get; set; }

    /// <summary>The progress in the windows that the player saw before this one, the latest first.</summary>
    public List<T> Earlier { get; set; } = [];
}

/// <summary>The number of stamps on a login sheet, and the time of the last one.</summary>
public sealed class Stamps : WindowProgress<Stamps>
{
    public int Count { get; set; }
    public long At { get; set; }
}

public sealed class Kills : WindowProgress<Kills>
{
    public int Count { get; set; }

    /// <summary>The total of all players at this player's last update.</summary>
    public int Everybody { get; set; }

    public long TweetedAt { get; set; }
}
