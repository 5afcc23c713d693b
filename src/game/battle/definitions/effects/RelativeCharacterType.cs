namespace Orvane;

/// <summary>Whom something is meant for, as seen by the unit that does it.</summary>
public enum RelativeCharacterType
{
    Friends = 0,
    Foes = 1,
}
