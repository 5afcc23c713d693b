using Orvane.Assets;

namespace Orvane;

/// <summary>Numbers as in <see cref="ResourceType"/>.</summary>
public enum ItemType
{
    LimitOver = 0,
    SpecialQuestItem = 1,
    GachaTicket = 8,
    ApHealItem = 12,
}

/// <summary>
/// A kind of thing that the player uses. How many he has is counted by the kind's number, which is the item's id too.
/// </summary>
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

    /// <summary>Whether a player who has so many can hold some more.</summary>
    public static bool Fits(int held, int count) => (long)held + count <= MaxCount;
}
