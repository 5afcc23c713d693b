/*
 * Holds the numbers, switches and lookup tables that game rules read, and computes nothing beyond
 * building those tables. The const members are compiled into the code that uses them, while the
 * tables are built once, when the type is initialized, some of them through Rates. Tables are read
 * by rarity, difficulty, stars, boss level or another enumeration, and a key or index outside a
 * table throws. The arrays are shared and their elements can be written, so readers must leave
 * them unchanged.
 */
using System.Numerics;

namespace Orvane;

/// <summary>Limits and tuning values that are the same for the whole game.</summary>
public static partial class Consts
{
    public const int DeckCount = 6;
    public const int DeckPartyCount = 5;
    public const int EnemyLaneCount = 9;
    public const int MaxPartySpawnCount = 30;
    public const int MaxEnemySpawnCount = 20;
    public const int MaxPlayerCountInMultiplay = 3;
    public const float MoneyDestroyBoostInMultiplay = 1.4f;
    public const float MoneyIncreaseBoostInMultiplay = 1;
    public const int EnemyMaxLevel = 80;
    public const int TutorialScenarioId = 1;
    public const float FeverDuration = 5;
    public const float DyingLifeRate = 0.25f;
    public const float IndomitableLifeRate = 0.75f;
    public const float KnockbackVelocity = 3;
    public const float BlowVelocity = 3;
    public const float KnockbackWaitingTime = 0.5f;
    public const float BlowWaitingTime = 0.5f;
    public const float SuicideBombingRate = 5;
    public const int MinLevel = 1;
    /// <summary>
    /// The tables indexed by stars have one entry more than this, for 0 to 3 stars. Raising it
    /// calls for another entry in NormalCoinStarBonusRates, ChallengeTimeBonusMin and
    /// ChallengeTimeBonusMax.
    /// </summary>
    public const int StarCount = 3;
    public const int TreasureCount = 3;
    public const int MaxEvolutionItemPerReward = 10;
    public const float SlatePieceRate = 0.15f;
    public const int SlatePieceCount = 9;
    public const int MaxCustomizeItemPerReward = 10;
    public const int RequiredPricedCoinToApHeal = 5;
    public const int RequiredPricedCoinToContinue = 5;
    public const bool IsInfinitudeFood = false;
    public const float ExperiencesValueOfPartyByNormalCoin = 1;
    public const float WaveWindowDuration = 1.3f;
    public const float WaveIdleTime = 1;
    public const int DailyMissionsDuration = 30;
    public const int PresentAliveDays = 30;
    public const int ChallengeRareBonus = 3;
    public const int ContinueIncreaseMoney = 1000;
    public const int InitialShipId = 1;

    /// <summary>The cap of every currency.</summary>
    public const int MaxValue = 9_999_999;
    public const int MaxHelpedDuvereCoin = 1000;

    public const string InfrontTag = "Infront";
    public const string BehindTag = "Behind";
    public const string DragAreaTag = "DragArea";

    /// <summary>
    /// As constants these switches are settled at compile time: a branch behind a false one is
    /// unreachable, and a change takes effect only in code that is compiled again.
    /// </summary>
    public const bool PrototypeMode = false;
    public const bool FeverIsAvailble = false;
    public const bool FreezeEnemiesInFever = true;
    public const bool IgnoreUnitCoolTimeInFever = true;
    public const bool JudgeRemainingTime = false;

    /// <summary>A continue adds the ship's initial money, not <see cref="ContinueIncreaseMoney"/>.</summary>
    public const bool ContinueIncreaseMoneyByInitialMoney = true;

    public const int MaxThresholdHitForHeal = 45;
    public const int MaxThresholdHitForLittleHeal = 30;
    public const int MaxThresholdHitForSpeedUp = 45;
    public const int MaxThresholdHitForQuickCharge = 45;
    public const int MaxThresholdHitForSkillMax = 45;

    /// <summary>Minimum seconds between two combo items.</summary>
    public const float ItemAppearInterval = 60;

    /// <summary>
    /// Two opposite corners of a flat box at z = 0: x runs from -4 to 4 and y from -1.3 to 6. Each
    /// component here must stay at or below its partner in MaxItemAppearPosition.
    /// </summary>
    public static readonly Vector3 MinItemAppearPosition = new(-4, -1.3f, 0);
    public static readonly Vector3 MaxItemAppearPosition = new(4, 6, 0);

    /// <summary>
    /// Only these five reward types have a title. Indexing with another one throws
    /// KeyNotFoundException, so a reader that may hold any reward type needs TryGetValue.
    /// </summary>
    public static readonly IReadOnlyDictionary<RewardType, string> PricedCoinRewardTitle = new Dictionary<RewardType, string>
    {
        [RewardType.FirstCompletedCoin] = "初回クリアボーナス",
        [RewardType.BronzeCompletedCoin] = "☆タイムボーナス",
        [RewardType.SilverCompletedCoin] = "☆☆タイムボーナス",
        [RewardType.GoldCompletedCoin] = "☆☆☆タイムボーナス",
        [RewardType.StageCompletedCoin] = "エリア制覇ボーナス",
    };

    /// <summary>A unit's level cap by rarity and number of grade-ups.</summary>
    public static readonly IReadOnlyDictionary<RarityType, int[]> MaxLevels = new Dictionary<RarityType, int[]>
    {
        [RarityType.Normal] = [10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60],
        [RarityType.Rare] = [20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70],
        [RarityType.HighRare] = [30, 35, 40, 45, 50, 55, 60, 65, 70, 75, 80],
        [RarityType.SuperRare] = [40, 45, 50, 55, 60, 65, 70, 75, 80, 85, 90],
        [RarityType.UltraRare] = [50, 55, 60, 65, 70, 75, 80, 85, 90, 95, 100],
    };

    /// <summary>Coins that a player earns when another player borrows their unit as a helper.</summary>
    public static readonly IReadOnlyDictionary<HelpCoinType, int> HelpCoins = new Dictionary<HelpCoinType, int>
    {
        [HelpCoinType.Follow] = 20,
        [HelpCoinType.UnFollow] = 10,
    };

    /// <summary>
    /// The master's share is twice the guest's. A new MultiCoinType needs its own entry, since a
    /// missing key has no default.
    /// </summary>
    public static readonly IReadOnlyDictionary<MultiCoinType, int> MultiCoins = new Dictionary<MultiCoinType, int>
    {
        [MultiCoinType.Master] = 100,
        [MultiCoinType.Guest] = 50,
    };

    /// <summary>The highest level of each difficulty except the last, for enemies without their own table.</summary>
    public static readonly int[] DefaultDifficultyTable = [20, 40, 60, 80];

    // By difficulty, from Biginner to Hell.
    public static readonly float[] DifficultyEnemyLifeRateTable = [0.75f, 0.9f, 1.1f, 1.35f, 1.65f];
    /// <summary>
    /// Five entries, one more than DefaultDifficultyTable, because the last difficulty has no upper
    /// level there. The three difficulty tables must keep the same length and order, as one index
    /// serves them all.
    /// </summary>
    public static readonly float[] DifficultyEnemyCombatAttackRateTable = [0.75f, 0.9f, 1.1f, 1.35f, 1.65f];
    /// <summary>
    /// Much flatter than the life rates: from the first to the last difficulty money grows by 1.45
    /// / 1.25 = 1.16, while life grows by 1.65 / 0.75 = 2.2.
    /// </summary>
    public static readonly float[] DifficultyEnemyMoneyRateTable = [1.25f, 1.3f, 1.35f, 1.4f, 1.45f];

    /// <summary>Indexed by the stars of the clear.</summary>
    public static readonly float[] NormalCoinStarBonusRates = [1, 1.1f, 1.3f, 1.5f];

    /// <summary>Indexed by boss level; entry 0 is unused.</summary>
    public static readonly int[] ChallengeDefeatPoints =
    [
        0,
        50, 71, 91, 112, 132, 152, 173, 193, 214, 234,
        298, 319, 341, 362, 384, 406, 427, 449, 470, 492,
        586, 609, 633, 656, 680, 704, 727, 751, 774, 798,
        938, 965, 991, 1018, 1044, 1070, 1097, 1123, 1150, 1176,
        1380, 1410, 1440, 1470, 1500, 1530, 1560, 1590, 1620, 1650,
        1934, 1969, 2003, 2038, 2072, 2106, 2141, 2175, 2210, 2244,
        2626, 2665, 2705, 2744, 2784, 2824, 2863, 2903, 2942, 2982,
        3478, 3523, 3569, 3614, 3660, 3706, 3751, 3797, 3842, 3888,
        4514, 4567, 4619, 4672, 4724, 4776, 4829, 4881, 4934, 4986,
        5760, 5820, 5880, 5940, 6000, 6060, 6120, 6180, 6240, 6300,
    ];

    // Indexed by the stars of the clear.
    public static readonly float[] ChallengeTimeBonusMin = [0.8f, 0.9f, 1, 1.1f];
    /// <summary>
    /// The upper ends to ChallengeTimeBonusMin, entry by entry, so no value may fall below its
    /// partner. With 0 stars both are 0.8 and the range is a single value; with 1 star it is 0.9 to
    /// 1, and each further star starts where the one before ended.
    /// </summary>
    public static readonly float[] ChallengeTimeBonusMax = [0.8f, 1, 1.1f, 1.2f];

    /// <summary>
    /// Doubles with each step, from 0.03 to 0.24. Rarity 1 has no entry, here and in the three
    /// tables below, so a lookup must allow for a missing key.
    /// </summary>
    public static readonly IReadOnlyDictionary<RarityType, float> EvolvedChallengeBonusRates =
        Rates((2, 0.03f), (3, 0.06f), (4, 0.12f), (5, 0.24f));
    /// <summary>
    /// Equal to the evolved table at rarity 2, lower from 3 upwards: 0.05 against 0.06, and 0.2
    /// against 0.24 at 5.
    /// </summary>
    public static readonly IReadOnlyDictionary<RarityType, float> ChallengeBonusRates = Rates((2, 0.03f), (3, 0.05f), (4, 0.1f), (5, 0.2f));
    /// <summary>
    /// Ends at rarity 3; 4 and 5 are missing as well as 1.
    /// </summary>
    public static readonly IReadOnlyDictionary<RarityType, float> EvolvedExisitingChallengeBonusRates = Rates((2, 0.03f), (3, 0.05f));
    /// <summary>
    /// Has the same two keys as the evolved table above, each rate 0.01 lower.
    /// </summary>
    public static readonly IReadOnlyDictionary<RarityType, float> ExisitingChallengeBonusRates = Rates((2, 0.02f), (3, 0.04f));

    /// <summary>
    /// The steps between rarities widen by 0.1 each time: 0.8, 0.9, 1, 1.1.
    /// </summary>
    public static readonly IReadOnlyDictionary<RarityType, float> StrengthOfRarityBase =
        Rates((1, 1), (2, 1.8f), (3, 2.7f), (4, 3.7f), (5, 4.8f));
    /// <summary>
    /// Each entry is six times its partner in StrengthOfRarityBase, for example 2.7 * 6 = 16.2.
    /// Nothing in the code ties them together, so a change to one table has to be carried over by
    /// hand.
    /// </summary>
    public static readonly IReadOnlyDictionary<RarityType, float> StrengthOfRarityMax =
        Rates((1, 6), (2, 10.8f), (3, 16.2f), (4, 22.2f), (5, 28.8f));

    /// <summary>
    /// None has an entry with an empty text, so looking it up yields nothing to show instead of
    /// throwing.
    /// </summary>
    public static readonly IReadOnlyDictionary<UnitType, string> UnitTypeName = new Dictionary<UnitType, string>
    {
        [UnitType.Speed] = "スピード",
        [UnitType.Power] = "攻撃",
        [UnitType.Stamina] = "体力",
        [UnitType.Balance] = "バランス",
        [UnitType.Magician] = "魔法",
        [UnitType.None] = "",
    };

    /// <summary>
    /// Lets the tables above be written as short pairs. It runs during the type's initialization
    /// and reads no static field, so the order of the fields does not matter to it.
    /// </summary>
    private static Dictionary<RarityType, float> Rates(params ReadOnlySpan<(int Stars, float Rate)> rates)
    {
        var table = new Dictionary<RarityType, float>();
        // The number is cast to the enumeration unchecked, so it has to be the numeric value of
        // the wanted rarity. A number given twice makes Add throw, which surfaces as a
        // TypeInitializationException when the tables are first used.
        foreach (var (stars, rate) in rates)
            table.Add((RarityType)stars, rate);
        return table;
    }
}
