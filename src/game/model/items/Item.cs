using Orvane.Assets;

namespace Orvane;

/// <summary>The values match <see cref="ResourceType"/>.</summary>
public enum ItemType
{
    LimitOver = 0,
    SpecialQuestItem = 1,
    GachaTicket = 8,
    ApHealItem = 12,
}

/// <summary>A usable item. Its id is the numeric value of its <c>Type</c>, which also keys the player's count.</summary>
public abstract class Item(ItemType itemType) : DataAsset
{
    public const int MaxCount = 999;

    public readonly int id;
    public readonly ItemType itemType = itemType;
    public readonly RarityType rarity;
    public readonly string displayName = "";
    public readonly string description = "";
    public readonly SpriteContainer icon = new();

    public virtual void Use() { }

    /// <summary>Whether adding to the held count stays within <see cref="MaxCount"/>.</summary>
    public static bool Fits(int held, int count) => (long)held + count <= MaxCount;
}
