namespace Orvane;

/// <summary>A side of the battle, relative to the acting unit.</summary>
public enum RelativeCharacterType
{
    Friends = 0,
    Foes = 1,
}
