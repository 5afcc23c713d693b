namespace Orvane;

/// <summary>
/// The key of a damage multiplier: an attack type, optionally combined with one property of the opponent (<c>Strike |
/// LargeSize</c>).
/// </summary>
[Flags]
public enum BoostProperties
{
    None = 0,
    Strike = 1,
    Combat = 2,
    Magic = 4,
    Bom = 8,
    Fire = 16,
    Water = 32,
    Plant = 64,
    Light = 128,
    Dark = 256,
    XSmallSize = 512,
    SmallSize = 1024,
    MiddleSize = 2048,
    LargeSize = 4096,
    XLargeSize = 8192,
    Boss = 16384,
    Junior = 32768,
}
