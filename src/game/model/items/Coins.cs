using Orvane.Assets;

namespace Orvane;

/// <summary>How a currency is shown. The player's wallet holds the amounts.</summary>
public abstract class Coin : DataAsset
{
    public const int MaxCount = Consts.MaxValue;

    public readonly int id;
    public readonly string displayName = "";
    public readonly string description = "";
    public readonly SpriteContainer icon = new();
}

public sealed class NormalCoin : Coin
{
    public enum Type
    {
        Default = 0,
    }
}

/// <summary>Earned by helping; capsules are drawn for it.</summary>
public sealed class DuvereCoin : Coin
{
    public enum Type
    {
        Default = 0,
    }
}

public sealed class Medal : Coin
{
    public enum Type
    {
        Default = 0,
    }
}

/// <summary>Diamonds: earned, given on top, or bought.</summary>
public sealed class PricedCoin : Coin
{
    public enum Type
    {
        Default = 0,
        Bonus = 1,
        Paid = 2,
    }

    public readonly int price;
    public readonly int count;

    /// <summary>What the store calls it.</summary>
    public readonly string identifier = "";
    public readonly int platform;
    public readonly Type type;
    public readonly SpriteContainer bonusIcon = new();
}
