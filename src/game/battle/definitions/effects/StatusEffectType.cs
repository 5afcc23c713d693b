namespace Orvane;

/// <summary>The category by which cures select effects.</summary>
public enum StatusEffectType
{
    None = 0,
    Poison = 1,
    Pause = 2,
}
