namespace Orvane.Commons;

/// <summary>Displays enemies in widgets.</summary>
public static class EnemyHelper
{
    /// <summary>Loops "idle".</summary>
    public static readonly Action<FlipbookAnimation> DefaultAnimation = animation => animation.Play("idle", loop: true, times: 1);

    public static void SetIcon(Picture image, Enemy? enemy) => UIHelper.SetSprite(image, enemy?.SpecForm.icon.Asset);
    public static void SetPanel(Picture image, Enemy enemy) => image.Sprite = enemy.SpecForm.icon.Asset;
    public static void SetDisplayName(Text text, Enemy enemy) => text.Content = enemy.SpecForm.displayName;
    public static void SetLevel(Text text, Enemy? enemy) => SetLevel(text, enemy?.Level ?? 0);
    public static void SetLevel(Text text, int level) => PartyHelper.SetLevel(text, level);
    public static void SetTribe(Text text, Enemy enemy) => text.Content = enemy.SpecForm.tribalName;
    public static void SetElementType(Picture image, Enemy enemy) => UIHelper.SetElement(image, enemy.SpecForm.elementType);
    public static void SetPage(Text text, int current, int total) => UIHelper.SetPage(text, current, total);

    public static void SetSize(Text text, Enemy enemy) => text.Content = enemy.SpecForm.sizeType switch
    {
        SizeType.XSmall => "超小型",
        SizeType.Small => "小型",
        SizeType.Middle => "中型",
        SizeType.Large => "大型",
        SizeType.XLarge => "超大型",
        _ => "",
    };

    /// <summary>Shows the enemy idling. A null enemy leaves the root unchanged.</summary>
    public static FlipbookAnimation? CreateFlipbook(GameObject root, Enemy? enemy) =>
        enemy is null ? null : CreateFlipbook(root, enemy.SpecForm);

    /// <summary>Replaces the root's children with the animated enemy. Returns null if there is no character to show.</summary>
    public static FlipbookAnimation? CreateFlipbook(GameObject root, EnemySpecForm? spec, Action<FlipbookAnimation>? animate = null) =>
        FlipbookHelper.Replace(root, spec?.FlipbookRef, animate ?? DefaultAnimation);

    /// <summary>Shows each enemy under the root's child of the same index.</summary>
    public static void CreateFlipbooks(GameObject root, IReadOnlyList<Enemy?> enemies) =>
        FlipbookHelper.FillSlots(root, enemies, (slot, enemy) => CreateFlipbook(slot, enemy));
}
