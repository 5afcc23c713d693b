namespace Orvane.Battles;

/// <summary>A short-lived damage or heal number.</summary>
public sealed class DamageLabel : Component
{
    /// <summary>Index of the plus sign, which follows the digits in a font.</summary>
    private const int Plus = 10;

    private static readonly Color OwnLossTint = new(1, 0.6f, 0.56f);

    private readonly Picture _label1000000 = null!;
    private readonly Picture _label100000 = null!;
    private readonly Picture _label10000 = null!;
    private readonly Picture _label1000 = null!;
    private readonly Picture _label100 = null!;
    private readonly Picture _label10 = null!;
    private readonly Picture _label1 = null!;

    /// <param name="fonts">The digit sprites. The font for effective hits also selects a higher jump.</param>
    /// <param name="isOwnLoss">True for damage to a cat or the ship, which is tinted.</param>
    public void Create(int damage, Sprite[] fonts, bool isOwnLoss)
    {
        Picture[] labels = [_label1, _label10, _label100, _label1000, _label10000, _label100000, _label1000000];
        UIHelper.CreateBmpFont(damage, labels, fonts);
        foreach (var label in labels)
            label.Color = isOwnLoss ? OwnLossTint : Color.White;
        if (fonts == GlobalAssets.GetAssetArray<Sprite>("HealDamageFontSprites")
            && Array.Find(labels, static label => !label.Object.ActiveSelf) is { } free)
        {
            free.Sprite = fonts[Plus];
            free.Object.ActiveSelf = true;
        }
        var isStrong = fonts == GlobalAssets.GetAssetArray<Sprite>("GoodDamageFontSprites");
        Object.InChildren<Animator>()!.Play(isStrong ? "StrongNumber" : "Number");
    }
}
