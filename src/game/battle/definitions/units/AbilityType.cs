namespace Orvane;

/// <summary>Whose ability it is.</summary>
public enum AbilityType
{
    Common = 0,
    Party = 1,
    Enemy = 2,
    Ship = 3,
}
