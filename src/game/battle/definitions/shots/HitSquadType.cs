namespace Orvane;

/// <summary>What a shot does to the units it hits.</summary>
public enum HitSquadType
{
    None = 0,
    Attack = 1,
    Heal = 2,
    CurePoison = 3,
    AttackAndHeal = 4,
}
