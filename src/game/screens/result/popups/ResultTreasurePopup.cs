/*
 * Plays the gain sound and describes the first treasure of the result: its icon, background,
 * stars, name and power.
 */
namespace Orvane.ResultTreasurePopups;

public sealed class ResultTreasurePopup : RootObject
{
    private readonly Picture _treasureIcon = null!;
    private readonly Picture _treasureBg = null!;
    private readonly Picture[] _rarityStars = null!;
    private readonly Text _treasureText = null!;
    private readonly Text _powerText = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        SoundFXHelper.Play("TreasureGain");
        // Matches when the first treasure has a form; otherwise the popup appears with its fields
        // untouched.
        if (ResultData.Instance.Treasures is [{ Form: { } form, Rarity: var rarity }, ..])
        {
            _treasureIcon.Sprite = form.icon.Asset;
            // The rarity's number is the index of the background, so the sprites must follow the
            // order of the rarities.
            _treasureBg.Sprite = GlobalAssets.GetSprite("TreasureBgSprites", (int)rarity);
            UIHelper.SetRarityStars(_rarityStars, (RarityType)rarity);
            _treasureText.Content = $"[{form.displayName}]{UIHelper.GetRarityCharacters((int)rarity)}を\n発見しました！";
            _powerText.Content = $"「{form.TreasurePower?.displayName}」の効果がアップ！";
        }
        base.WillAppear(parameter, completion);
    }
}
