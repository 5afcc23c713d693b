using Orvane.Assets;

namespace Orvane;

/// <summary>A gacha (capsule machine): the price of a draw and the number of units it gives.</summary>
public abstract class GachaForm : DurationForm
{
    public readonly string name = "";

    /// <summary>Shared by the single and the multi draw of one offer.</summary>
    public int setId;

    /// <summary>Sets with a larger number are listed first.</summary>
    public int orderId;
    public int cost;
    public readonly GachaType gachaType;
    public readonly GachaCountType gachaCountType;

    /// <summary>The unit label shown after the price.</summary>
    public readonly string currency = "";
    public readonly string costName = "";
    public int gachaCount;

    /// <summary>Shown when the offer has neither an end date nor a draw limit.</summary>
    public readonly string message = "";
    public readonly SpriteContainer banner = new();
    public readonly GachaTicket.Type ticketType;
    public readonly RarityType selectRarity;

    /// <summary>The maximum number of draws; 0 for unlimited.</summary>
    public int limitCount;

    /// <summary>The number of draws after which the draw counter resets.</summary>
    public readonly int CeilCount;
    public readonly bool isStar3Badge;
    public readonly bool isStar4Badge;
    public readonly bool isStar5Badge;
    public bool isEnable = true;

    public virtual int Cost => cost;
    public virtual int Count => gachaCount;

    /// <summary>Whether the player can afford a draw.</summary>
    public virtual bool IsExecutable() => true;
}

public sealed class GachaContainer : Container<GachaForm>;
