/*
 * Turns a unit's values into numbers, words and sprites for widgets. Numbers come from Status,
 * grades from Grade, and rarity, types and gender from SpecForm. Fractional statistics pass
 * through SetRounded and CeilFloat. Pictures for grade, strike type, gender and unit type are
 * looked up in GlobalAssets by the enum's numeric value, so the order of each sprite list must
 * match its enum.
 */
namespace Orvane.Commons;

// Rarity, statistics, grades and type icons.
public static partial class PartyHelper
{
    /// <summary>
    /// Shows the enum's numeric value, not its name.
    /// </summary>
    public static void SetRarityText(Text text, Party party) => UIHelper.SetNumber(text, (int)party.SpecForm.rarity);
    public static void SetRarity(Picture image, Party party) => UIHelper.SetRarity(image, party.SpecForm.rarity);
    public static void SetRarityStars(IReadOnlyList<Picture> stars, Party party) => SetRarityStars(stars, party.SpecForm);
    public static void SetRarityStars(IReadOnlyList<Picture> stars, PartySpecForm spec) => UIHelper.SetRarityStars(stars, spec.rarity);

    /// <summary>
    /// SetLabel also calls this and the four setters below, so a change of format here reaches the
    /// lists sorted by these values.
    /// </summary>
    public static void SetCost(Text text, Party party) => UIHelper.SetNumber(text, party.Status.cost);
    public static void SetLife(Text text, Party party) => UIHelper.SetNumber(text, party.Status.life);
    public static void SetCombatAttack(Text text, Party party) => UIHelper.SetNumber(text, party.Status.combatAttack);
    public static void SetStrikeAttack(Text text, Party party) => UIHelper.SetNumber(text, party.Status.strikeAttack);
    public static void SetMagicPower(Text text, Party party) => UIHelper.SetNumber(text, party.Status.magicPower);
    /// <summary>
    /// Two decimals, rounded away from zero: 1.234 gives 1.24.
    /// </summary>
    public static void SetCombatAttackInterval(Text text, Party party) => SetRounded(text, party.Status.combatAttackInterval, 2);
    public static void SetCombatVelocity(Text text, Party party) => SetRounded(text, party.Status.combatVelocity, 2);
    public static void SetAttackTriggerRange(Text text, Party party) => SetRounded(text, party.Status.attackTriggerRange, 2);
    /// <summary>
    /// One decimal: 3.21 gives 3.3.
    /// </summary>
    public static void SetStrikeVelocity(Text text, Party party) => SetRounded(text, party.Status.strikeVelocity, 1);
    public static void SetStrikeMoveLength(Text text, Party party) => SetRounded(text, party.Status.strikeMoveLength, 1);

    /// <summary>Shows the label only for a unit whose attack hits an area.</summary>
    public static void SetAttackTriggerRangeLabel(Text text, Party party) => text.IsEnabled = party.SpecForm.IsBlast;

    /// <summary>Rounds away from zero to a number of decimals.</summary>
    public static float CeilFloat(float value, int digits) =>
        // In decimal, because binary rounding errors would turn some exact values, such as 1.2, into the next step.
        (float)decimal.Round((decimal)value, digits, value > 0 ? MidpointRounding.ToPositiveInfinity : MidpointRounding.ToNegativeInfinity);

    /// <summary>
    /// The grades are read as they stand in Grade. Nothing here derives them from the statistics.
    /// </summary>
    public static void SetLifeGrade(Picture image, Party party) => SetGrade(image, party.Grade.Life);
    public static void SetCombatAttackGrade(Picture image, Party party) => SetGrade(image, party.Grade.CombatAttack);
    public static void SetStrikeAttackGrade(Picture image, Party party) => SetGrade(image, party.Grade.StrikeAttack);
    public static void SetMagicPowerGrade(Picture image, Party party) => SetGrade(image, party.Grade.MagicPower);
    public static void SetCombatAttackIntervalGrade(Picture image, Party party) => SetGrade(image, party.Grade.CombatAttackInterval);
    public static void SetAttackTriggerRangeGrade(Picture image, Party party) => SetGrade(image, party.Grade.AttackTriggerRange);
    public static void CombatVelocityGrade(Picture image, Party party) => SetGrade(image, party.Grade.CombatVelocity);
    public static void SetStrikeVelocityGrade(Picture image, Party party) => SetGrade(image, party.Grade.StrikeVelocity);
    public static void SetStrikeMoveLengthGrade(Picture image, Party party) => SetGrade(image, party.Grade.StrikeMoveLength);

    /// <summary>
    /// For another strike type, the text's own content is written back, so the widget keeps what it
    /// showed before.
    /// </summary>
    public static void SetStrikeType(Text text, Party party) => text.Content = party.SpecForm.strikeType switch
    {
        StrikeType.Reflecting => "反射",
        StrikeType.Penetration => "貫通",
        StrikeType.Adsorption => "吸着",
        _ => text.Content,
    };

    /// <summary>
    /// The widget's type picks the overload: a Text gets the word, a Picture the icon.
    /// </summary>
    public static void SetStrikeType(Picture image, Party party) => SetStrikeTypeIcon(image, party);

    public static void SetStrikeTypeIcon(Picture image, Party party) =>
        image.Sprite = GlobalAssets.GetSprite("StrikeTypeSprites", (int)party.SpecForm.strikeType);

    public static void SetStrikeTypeSquareIcon(Picture image, PartySpecForm spec) => image.Sprite = StrikeTypeSquare(spec);
    /// <summary>
    /// Picture and WorldPicture each need an overload. StrikeTypeSquare keeps the choice of sprite
    /// in one place for both.
    /// </summary>
    public static void SetStrikeTypeSquareIcon(WorldPicture image, Party party) => image.Sprite = StrikeTypeSquare(party.SpecForm);
    public static void SetGenderType(Picture image, Party party) => SetGenderTypeIcon(image, party.SpecForm);

    public static void SetGenderTypeIcon(Picture image, PartySpecForm spec) =>
        image.Sprite = GlobalAssets.GetSprite("GenderSprites", (int)spec.gender);

    /// <summary>
    /// The sprite is chosen in UIHelper, which chapters and enemies use for their elements too.
    /// </summary>
    public static void SetElementTypeIcon(Picture image, Party party) => UIHelper.SetElement(image, party.SpecForm.elementType);
    public static void SetUnitTypeIcon(Picture image, Party party) => SetUnitTypeIcon(image, party.SpecForm);

    public static void SetUnitTypeIcon(Picture image, PartySpecForm spec) =>
        image.Sprite = GlobalAssets.GetSprite("UnitTypeIconSprites", (int)spec.type);

    /// <summary>
    /// The three overloads get the sprite from UnitTypeBalloon, so a unit has the same balloon in
    /// either kind of widget.
    /// </summary>
    public static void SetUnitTypeBalloon(Picture image, Party party) => image.Sprite = UnitTypeBalloon(party.SpecForm);
    public static void SetUnitTypeBalloon(WorldPicture image, Party party) => SetUnitTypeBalloon(image, party.SpecForm);
    public static void SetUnitTypeBalloon(WorldPicture image, PartySpecForm spec) => image.Sprite = UnitTypeBalloon(spec);

    /// <summary>
    /// A negative value moves down: with two digits, -0.301 gives -0.31. NaN, an infinity or a
    /// value beyond the range of decimal throws an OverflowException in CeilFloat.
    /// </summary>
    private static void SetRounded(Text text, float value, int digits) => UIHelper.SetNumber(text, CeilFloat(value, digits));
    /// <summary>
    /// The grade's number is the index, so a new or moved grade needs the same change in
    /// GradeSprites.
    /// </summary>
    private static void SetGrade(Picture image, StatusGrade grade) => image.Sprite = GlobalAssets.GetSprite("GradeSprites", (int)grade);
    private static Sprite StrikeTypeSquare(PartySpecForm spec) => GlobalAssets.GetSprite("StrikeTypeSquareSprites", (int)spec.strikeType);
    private static Sprite UnitTypeBalloon(PartySpecForm spec) => GlobalAssets.GetSprite("UnitTypeBalloonSprites", (int)spec.type);
}
