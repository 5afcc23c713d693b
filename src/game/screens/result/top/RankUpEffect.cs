using System.Numerics;

namespace Orvane.ResultTops;

/// <summary>Celebrates one new rank, and shows which limits it raises.</summary>
public sealed class RankUpEffect : Component
{
    public const double AnimationTime = 2.65;

    private readonly SpritePlayer _player = null!;

    /// <summary>The old rank and the new one.</summary>
    private readonly Text[] _rankText = null!;

    public IEnumerator<Wait> Play(int newRank)
    {
        var (before, after) = (Asset.Load<RankForm>(newRank - 1)!, Asset.Load<RankForm>(newRank)!);
        Object.ActiveSelf = true;
        SetRank(_rankText[0], "pos_nowRank", before.id);
        SetRank(_rankText[1], "pos_nextRank", after.id);
        _player.Play("rankup", times: 1);
        _player.Part("text_apMaxUp")!.IsHidden = before.MaxStamina == after.MaxStamina;
        _player.Part("text_friendMaxUp")!.IsHidden =
            before.MaxFollowings == after.MaxFollowings && before.MaxFollowers == after.MaxFollowers;
        yield return Wait.Seconds(AnimationTime);
        Object.ActiveSelf = false;
    }

    private void SetRank(Text text, string anchor, int rank)
    {
        UIHelper.SetNumber(text, rank);
        text.Object.SetParent(_player.Part(anchor)!.Object);
        text.Object.LocalPosition = Vector3.Zero;
    }
}
