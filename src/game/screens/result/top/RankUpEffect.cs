using System.Numerics;

namespace Orvane.ResultTops;

/// <summary>Celebrates one new rank, and shows which limits it raises.</summary>
public sealed class RankUpEffect : Component
{
    public const double AnimationTime = 2.65;

    private readonly SpritePlayer _player = null!;

    /// <summary>The old rank and the new one.</summary>
    private readonly Text[] _rankText = null!;

    /// <summary>The captions of the AP card and the friend card.</summary>
    private readonly Text[] _limitCaptions = null!;

    /// <summary>Shows the step from this rank to the next. It lasts <see cref="AnimationTime"/> seconds.</summary>
    public void CreateRankUpFlipbook(int currentRank)
    {
        var (before, after) = (Asset.Load<RankForm>(currentRank)!, Asset.Load<RankForm>(currentRank + 1)!);
        Object.ActiveSelf = true;
        SetRank(_rankText[0], "pos_nowRank", before.id);
        SetRank(_rankText[1], "pos_nextRank", after.id);
        _player.Play("rankup", times: 1);
        SetMessage(before, after);
    }

    public void OnFinishedAnimation() => Object.ActiveSelf = false;

    private void SetMessage(RankForm before, RankForm after)
    {
        SetLimit(_limitCaptions[0], "text_apMaxUp", before.MaxStamina != after.MaxStamina);
        var hasMoreFriends = before.MaxFollowings != after.MaxFollowings || before.MaxFollowers != after.MaxFollowers;
        SetLimit(_limitCaptions[1], "text_friendMaxUp", hasMoreFriends);
    }

    private void SetRank(Text text, string anchor, int rank)
    {
        UIHelper.SetNumber(text, rank);
        Attach(text, anchor);
    }

    private void SetLimit(Text caption, string card, bool hasRisen)
    {
        _player.Part(card)!.IsHidden = !hasRisen;
        caption.IsEnabled = hasRisen;
        Attach(caption, card);
    }

    private void Attach(Text text, string part)
    {
        text.Object.SetParent(_player.Part(part)!.Object);
        text.Object.LocalPosition = Vector3.Zero;
    }
}
