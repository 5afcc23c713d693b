using Orvane.Assets;

namespace Orvane;

/// <summary>Display data of a currency. The balances are in <see cref="User"/>.</summary>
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

/// <summary>The currency earned through helpers and spent on gacha draws.</summary>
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

/// <summary>Diamonds: earned in play, granted as a bonus, or bought.</summary>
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

    /// <summary>The product id in the store.</summary>
    public readonly string identifier = "";
    public readonly int platform;
    public readonly Type type;
    public readonly SpriteContainer bonusIcon = new();
}
