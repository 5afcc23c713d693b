/*
 * The explicit numbers keep a kind's value independent of its position in the list; 0 is
 * unassigned, so a default RewardType matches no kind.
 */
namespace Orvane;

/// <summary>The kinds of reward for clearing a chapter.</summary>
public enum RewardType
{
    FirstCompletedCoin = 1,
    BronzeCompletedCoin = 2,
    SilverCompletedCoin = 3,
    GoldCompletedCoin = 4,
    EvolutiveItem = 5,
    Treasure = 6,
    CustomizeItem = 7,
    SlatePiece = 8,
    SpecialQuestItem = 9,
    Ship = 10,
    StageCompletedCoin = 11,
    TreasurePower = 12,
    Slate = 13,
    Present = 14,
    Party = 15,
}
