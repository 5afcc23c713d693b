namespace Orvane;

/// <summary>
/// The targets of an effect or action, relative to its unit. Flying cats and the ship are excluded, except by <see cref="Me"/>
/// and <see cref="Boss"/>.
/// </summary>
public enum TargetType
{
    None = -1,
    Me = 0,
    Friends = 1,
    Foes = 2,
    Parties = 3,
    Enemies = 4,
    Boss = 5,
    Males = 100,
    Fameles = 101,
    FireFriends = 102,
    WaterFriends = 103,
    PlantFriends = 104,
    LightFriends = 105,
    DarkFriends = 106,
    NearestFriend = 107,
    NearestFoe = 108,

    /// <summary>Allies that are higher on the screen than the unit.</summary>
    UpperFriends = 109,
    UpperFoes = 110,
    LowerFriends = 111,
    LowerFoes = 112,
}
