using Orvane.Assets;

namespace Orvane;

/// <summary>A capsule machine: what a turn costs and how many cats it gives.</summary>
public abstract class GachaForm : DurationForm
{
    public readonly string name = "";

    /// <summary>A single and a multi draw of one offer share it.</summary>
    public int setId;

    /// <summary>Sets with a larger number stand further up.</summary>
    public int orderId;
    public int cost;
    public readonly GachaType gachaType;
    public readonly GachaCountType gachaCountType;

    /// <summary>The word after an amount of the currency.</summary>
    public readonly string currency = "";
    public readonly string costName = "";
    public int gachaCount;

    /// <summary>Shown while the offer has neither an end nor a number of draws left.</summary>
    public readonly string message = "";
    public readonly SpriteContainer banner = new();
    public readonly GachaTicket.Type ticketType;
    public readonly RarityType selectRarity;

    /// <summary>0 for draws without end.</summary>
    public int limitCount;

    /// <summary>The draws after which the count starts anew.</summary>
    public readonly int CeilCount;
    public readonly bool isStar3Badge;
    public readonly bool isStar4Badge;
    public readonly bool isStar5Badge;
    public bool isEnable = true;

    public virtual int Cost => cost;
    public virtual int Count => gachaCount;

    /// <summary>Whether the player can pay for a turn.</summary>
    public virtual bool IsExecutable() => true;
}

public sealed class GachaContainer : Container<GachaForm>;
