namespace Orvane;

/// <summary>The kind of a reward, present or bonus.</summary>
public enum ResourceType
{
    LimitOver = 0,
    SpecialQuestItem = 1,
    EvolutiveItem = 2,
    NormalCoin = 3,
    PricedCoin = 4,
    Medal = 5,
    Party = 6,
    Ship = 7,
    GachaTicket = 8,
    TreasurePower = 9,
    DuvereCoin = 10,
    CustomizeItem = 11,
    ApHealItem = 12,
}
