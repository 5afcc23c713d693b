namespace Orvane;

/// <summary>What a cure looks for.</summary>
public enum StatusEffectType
{
    None = 0,
    Poison = 1,
    Pause = 2,
}
