namespace Orvane;

/// <summary>The kind of unit an ability is for.</summary>
public enum AbilityType
{
    Common = 0,
    Party = 1,
    Enemy = 2,
    Ship = 3,
}
