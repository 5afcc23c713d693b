/*
 * Turns a unit's stats into letter grades. Each property reads the unit's current status and looks
 * the value up in a table of 15 thresholds, and the index found there is the StatusGrade. The
 * enum, the labels and the tables must therefore keep the same length and order, from worst to
 * best.
 */
namespace Orvane;

/// <summary>
/// The numbers are positions in the threshold tables, so inserting a grade means extending each
/// table and Labels at the same place.
/// </summary>
public enum StatusGrade
{
    G = 0,
    F = 1,
    E = 2,
    D = 3,
    Cminus = 4,
    C = 5,
    Cplus = 6,
    Bminus = 7,
    B = 8,
    Bplus = 9,
    Aminus = 10,
    A = 11,
    Aplus = 12,
    S = 13,
    Splus = 14,
}

/// <summary>The letter grades of a unit's stats.</summary>
public sealed class Grade(Party party)
{
    /// <summary>
    /// Indexed by the number of a StatusGrade, for example 4 for "C-".
    /// </summary>
    public static readonly string[] Labels = ["G", "F", "E", "D", "C-", "C", "C+", "B-", "B", "B+", "A-", "A", "A+", "S", "S+"];

    // The threshold of each grade, starting with G.
    private static readonly float[] GradeRangeLife =
        [200, 400, 1000, 2000, 4000, 6000, 8000, 10000, 12500, 15000, 20000, 25000, 30000, 40000, 50000];
    private static readonly float[] GradeRangeCombatAttack =
        [50, 150, 300, 500, 750, 1000, 1400, 1800, 2200, 2800, 3400, 4000, 4800, 5600, 6600];
    private static readonly float[] GradeRangeStrikeAttack =
        [500, 1000, 1500, 2000, 3000, 4000, 6000, 8000, 10000, 12500, 15000, 17500, 20000, 25000, 30000];
    private static readonly float[] GradeRangeMagicPower =
        [50, 100, 250, 500, 750, 1000, 1250, 1500, 2000, 2500, 3000, 4000, 5000, 6500, 8000];
    /// <summary>
    /// Falls instead of rising, as a shorter interval is better. An interval of 1.7 is within 1.8
    /// but not 1.6, so the last match is index 5, a C.
    /// </summary>
    private static readonly float[] GradeRangeCombatAttackInterval =
        [3, 2.75f, 2.5f, 2.25f, 2, 1.8f, 1.6f, 1.45f, 1.3f, 1.15f, 1, 0.9f, 0.8f, 0.7f, 0.6f];
    private static readonly float[] GradeRangeCombatVelocity =
        [0.6f, 0.75f, 0.9f, 1.05f, 1.2f, 1.35f, 1.5f, 1.65f, 1.8f, 2, 2.2f, 2.4f, 2.6f, 2.8f, 3];
    private static readonly float[] GradeRangeAttackTriggerRange =
        [1.1f, 1.2f, 1.3f, 1.4f, 1.55f, 1.7f, 1.85f, 2, 2.2f, 2.4f, 2.6f, 2.8f, 3, 3.3f, 3.6f];
    private static readonly float[] GradeRangeStrikeVelocity = [35, 37.5f, 40, 42, 44, 46, 48, 50, 52, 54, 56, 58, 60, 62.5f, 65];
    /// <summary>
    /// Shares the velocity's array, so editing those thresholds changes both grades.
    /// </summary>
    private static readonly float[] GradeRangeStrikeMoveLength = GradeRangeStrikeVelocity;

    public StatusGrade Life => GradeOf(GradeRangeLife, party.Status.life);
    public StatusGrade CombatAttack => GradeOf(GradeRangeCombatAttack, party.Status.combatAttack);
    public StatusGrade StrikeAttack => GradeOf(GradeRangeStrikeAttack, party.Status.strikeAttack);
    public StatusGrade MagicPower => GradeOf(GradeRangeMagicPower, party.Status.magicPower);
    public StatusGrade CombatVelocity => GradeOf(GradeRangeCombatVelocity, party.Status.combatVelocity);
    public StatusGrade AttackTriggerRange => GradeOf(GradeRangeAttackTriggerRange, party.Status.attackTriggerRange);
    public StatusGrade StrikeVelocity => GradeOf(GradeRangeStrikeVelocity, party.Status.strikeVelocity);
    public StatusGrade StrikeMoveLength => GradeOf(GradeRangeStrikeMoveLength, party.Status.strikeMoveLength);

    /// <summary>The shorter the better.</summary>
    public StatusGrade CombatAttackInterval =>
        GradeAt(Array.FindLastIndex(GradeRangeCombatAttackInterval, most => party.Status.combatAttackInterval <= most));

    /// <summary>
    /// Takes the last threshold that the value reaches, which requires ascending tables. A life of
    /// 4500 reaches 4000 at index 4 but not 6000, which gives Cminus.
    /// </summary>
    private static StatusGrade GradeOf(float[] range, float value) => GradeAt(Array.FindLastIndex(range, least => value >= least));

    /// <summary>
    /// FindLastIndex returns -1 when no threshold is met, and this raises it to G. A life of 100
    /// therefore gets the same grade as one of 200.
    /// </summary>
    private static StatusGrade GradeAt(int index) => (StatusGrade)Math.Max(0, index);
}
