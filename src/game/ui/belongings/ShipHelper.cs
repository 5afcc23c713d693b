/*
 * Writes values of a ship or its equipment straight into the widgets passed in, and keeps no state
 * of its own. Numbers go through UIHelper, while level texts share LevelText and equipment values
 * share WithUnit, so current and next values are formatted alike. The form is dereferenced without
 * a check, so methods that read it need a ship whose Form is set.
 */
namespace Orvane.Commons;

/// <summary>Displays ships and their equipment in widgets.</summary>
public static class ShipHelper
{
    public static readonly Color MaxLevelColor = new(1, 234 / 255f, 0);

    /// <summary>
    /// If the icon has no asset, the picture keeps the sprite it already shows.
    /// </summary>
    public static void SetIcon(Picture image, Ship ship) => image.Sprite = ship.Form!.icon.Asset ?? image.Sprite;
    public static void SetDisplayName(Text text, Ship ship) => text.Content = ship.Form!.displayName;
    public static void SetEquipmentLabel(Text text, ShipEquipment equipment) => text.Content = equipment.DisplayName;
    public static void SetEquipmentDescription(Text text, ShipEquipment equipment) => text.Content = equipment.Description;
    public static void SetLifeText(Text text, Ship ship) => UIHelper.SetNumber(text, ship.Life);
    public static void SetMoneyCapacityText(Text text, Ship ship) => UIHelper.SetNumber(text, ship.MoneyCapacity);
    public static void SetInitialMoneyText(Text text, Ship ship) => UIHelper.SetNumber(text, ship.InitialMoney);
    public static void SetBombAttackText(Text text, Ship ship) => UIHelper.SetNumber(text, ship.BombAttack);
    public static void SetMoneySpeedText(Text text, Ship ship) => UIHelper.SetNumber(text, ship.MoneySpeed);
    public static void SetBombRangeText(Text text, Ship ship) => UIHelper.SetNumber(text, ship.BombRange);
    public static void SetBombSpeedText(Text text, Ship ship) => UIHelper.SetNumber(text, ship.BombSpeed);

    /// <summary>
    /// An empty description is replaced by a word meaning "none", so the text is not left blank.
    /// </summary>
    public static void SetShipDescription(Text text, Ship ship) =>
        text.Content = ship.Form!.description.Length > 0 ? ship.Form.description : "なし";

    /// <summary>
    /// Each ability ends with a line break, the last one too; a ship without abilities gives an
    /// empty text.
    /// </summary>
    public static void SetAbilityDescription(Text text, Ship ship) =>
        text.Content = string.Concat(ship.Form!.Abilities.OfType<AbilityForm>().Select(ability => ability.Description + "\n"));

    /// <summary>Colours the text white or yellow, so it needs a dark background or an outline.</summary>
    public static void SetCurrentEquipmentLevel(Text text, Ship ship, ShipEquipmentType type)
    {
        text.Content = LevelText(ship.GetLevel(type));
        // Both branches assign a colour, so a reused label does not stay yellow after showing a
        // maxed ship.
        text.Color = ship.IsMaxLevel(type) ? MaxLevelColor : Color.White;
    }

    /// <inheritdoc cref="SetCurrentEquipmentLevel"/>
    public static void SetBracketedLevel(Text text, Ship ship, ShipEquipmentType type)
    {
        // Runs first because it overwrites the content that the next line puts in brackets; the
        // colour it sets is kept.
        SetCurrentEquipmentLevel(text, ship, type);
        text.Content = $"({text.Content})";
    }

    /// <summary>
    /// One level below the maximum already shows the maximum label, since the comparison is made
    /// after adding 1.
    /// </summary>
    public static void SetNextEquipmentLevel(Text text, Ship ship, ShipEquipmentType type) =>
        text.Content = LevelText(ship.GetLevel(type) + 1);

    public static void SetCurrentEquipmentText(Text text, Ship ship, ShipEquipmentType type) =>
        text.Content = WithUnit(type, ship.EquipmentValue(type));

    public static void SetNextEquipmentText(Text text, Ship ship, ShipEquipmentType type) =>
        text.Content = WithUnit(type, ship.NextEquipmentValue(type));

    /// <summary>The bomb's speed is the time in which it charges. Without the unit, its improvement would look like a loss.</summary>
    public static string WithUnit(ShipEquipmentType type, string value) =>
        type == ShipEquipmentType.BombSpeed ? value + GameText.Instance.second : value;

    /// <summary>
    /// Only the exact maximum gets the word from the game texts; other levels are shown as a
    /// number, such as "Lv.3".
    /// </summary>
    private static string LevelText(int level) => level == ShipEquipment.MaxLevel ? $"Lv.{GameText.Instance.max}" : $"Lv.{level}";
}
