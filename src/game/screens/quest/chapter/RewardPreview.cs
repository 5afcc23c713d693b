using Orvane.Stages;

namespace Orvane.ChapterDetails;

/// <summary>The most notable reward of a chapter: a slate piece, a material, a ship part, a guest cat or coins.</summary>
public sealed class RewardPreview : Component
{
    private readonly Picture _itemImage = null!;
    private readonly Text _itemText = null!;
    private readonly GameObject _receivedIcon = null!;

    /// <summary>A chapter without such a reward keeps the coins of the template.</summary>
    public void Set(ChapterForm chapter)
    {
        var reward = chapter.ChapterReward;
        switch (chapter)
        {
            case Chapters.Normal when reward.SlatePieces is [var piece, ..]:
                ShowPiece(piece);
                break;
            case Chapters.Weekly { AppearingDays: [Week.Saturday or Week.Sunday, ..] } when reward.SpecialQuestItemRewards is [var key, ..]:
                var item = Extend.Load(key.Type)!;
                Show(item.displayName, item.icon.Asset);
                break;
            case { Area: AdventArea { AdventRewards: [{ Party.Forms: [{ } cat, ..] }, ..] } }:
                Show($"{cat.title} {cat.displayName}", cat.icon.Asset);
                break;
            case Chapters.Weekly or Chapters.Advent when reward.EvolutiveItems is [{ Form: { } material }, ..]:
                Show(material.displayName, material.icon.Asset);
                break;
            case { Area: AdventArea or KeyArea { stageType: KeyStageType.Gear } } when reward.CustomizeItems is [var first, ..]:
                var part = ContentManager.GetAnyPart(first.Grade);
                Show(part.displayName, part.icon);
                break;
        }
    }

    private void ShowPiece(SlatePieceForm piece)
    {
        var isOwned = GameData.Instance.Slates.Find(piece.Slate!) is { } slate && SlateHelper.IsOwned(slate, piece);
        Show($"[{piece.Slate!.displayName}] No.{piece.orderNum}", piece.ItemIcon);
        _receivedIcon.ActiveSelf = isOwned;
        _itemImage.Color = Color.White.WithAlpha(isOwned ? 0.5f : 1);
    }

    private void Show(string name, Sprite? icon)
    {
        _itemText.Content = name;
        UIHelper.SetSprite(_itemImage, icon);
    }
}
