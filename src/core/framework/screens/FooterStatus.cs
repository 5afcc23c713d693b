namespace Orvane;

/// <summary>The tabs of the menu's footer.</summary>
public enum FooterStatus
{
    None = -1,
    Home = 0,
    Unit = 1,
    Lab = 2,
    Gacha = 3,
    Menu = 4,
}
