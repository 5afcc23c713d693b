namespace Orvane;

/// <summary>Milk: it gives AP back.</summary>
public sealed class ApHealItem() : Item(ItemType.ApHealItem)
{
    public enum Type
    {
        Max = 1,
        Ap10 = 2,
        Ap30 = 3,
        Ap50 = 4,
    }

    public readonly Type type;
}
