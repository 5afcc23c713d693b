using Orvane.Assets;
using Orvane.Nets;

namespace Orvane;

/// <summary>Display data of a currency. The balances are in <see cref="User"/>.</summary>
public abstract class Coin : DataAsset
{
    public const int MaxCount = Consts.MaxValue;

    public readonly int id;
    public string displayName = "";
    public string description = "";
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

    public int price;
    public int count;

    /// <summary>The product id in the store.</summary>
    public string productId = "";
    public string identifier = "";
    public int platform;
    public readonly Type type;
    public readonly SpriteContainer bonusIcon = new();

    /// <summary>A pack of the shop: a copy of the data of its type, filled in from the server's entry.</summary>
    public static PricedCoin Parse(Dictionary<string, object?> data)
    {
        var template = Extend.Load((Type)data.Int("type_id")) ?? throw new FormatException("The pack has an unknown type.");
        var pack = (PricedCoin)template.MemberwiseClone();
        pack.displayName = data.Text("name");
        pack.productId = data.Text("morvik_product_id");
        pack.price = data.Int("price");
        pack.count = data.Int("amount");
        pack.identifier = data.Text("identifier");
        pack.description = data.Text("description");
        pack.platform = data.Int("platform_type_id");
        return pack;
    }
}
