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

    public IEnumerator<Wait> Play(int newRank)
    {
        var (before, after) = (Asset.Load<RankForm>(newRank - 1)!, Asset.Load<RankForm>(newRank)!);
        Object.ActiveSelf = true;
        SetRank(_rankText[0], "pos_nowRank", before.id);
        SetRank(_rankText[1], "pos_nextRank", after.id);
        _player.Play("rankup", times: 1);
        SetLimit(_limitCaptions[0], "text_apMaxUp", before.MaxStamina != after.MaxStamina);
        var hasMoreFriends = before.MaxFollowings != after.MaxFollowings || before.MaxFollowers != after.MaxFollowers;
        SetLimit(_limitCaptions[1], "text_friendMaxUp", hasMoreFriends);
        yield return Wait.Seconds(AnimationTime);
        Object.ActiveSelf = false;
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
