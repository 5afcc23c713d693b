/*
 * Set binds a chapter and a press handler to the panel. OnLate then scales and fades the icon by
 * its distance from the middle, while SetAnimation, called by the quest view when the page
 * changes, runs the pulse of the current page. A press passes the panel itself to the handler,
 * which reads Chapter from it.
 */
using System.Numerics;

namespace Orvane.ChallengeQuests;

/// <summary>One boss of the challenge. It shrinks and fades as it moves away from the middle of its scroll view.</summary>
public sealed class ChallengeChapterPanel : Component
{
    private const float SmallScall = 0.56f;
    private const float SmallImageAlpha = 0.7f;
    private const float ShrinkPerUnit = 0.25f;
    private const float FadePerUnit = 0.19f;

    private readonly Picture _icon = null!;
    private readonly GameObject _rare = null!;
    private readonly GameObject _plate = null!;
    private readonly Text _nameText = null!;
    private readonly Text _rankText = null!;
    private readonly Text _apText = null!;
    private readonly Picture[] _stars = null!;
    private readonly ChallengeChapterPanelAnimation _animation = null!;

    private Action<ChallengeChapterPanel>? _onPress;

    public Chapter Chapter { get; private set; } = null!;

    public void Set(Chapter chapter, Action<ChallengeChapterPanel> onPress)
    {
        var challenge = chapter.ChallengeInfo!;
        (Chapter, _onPress) = (chapter, onPress);
        _icon.Sprite = challenge.BossIcon;
        _rare.ActiveSelf = challenge.NextBossIsRare;
        QuestHelper.SetChapterName(_nameText, chapter);
        UIHelper.SetNumber(_rankText, challenge.ChallengeForm!.DangerLevel);
        QuestHelper.SetAP(_apText, chapter, showDifference: false);
        QuestHelper.SetChapterStar(_stars, chapter);
    }

    /// <summary>The current page pulses and shows its plate.</summary>
    public void SetAnimation(bool isCurrent)
    {
        _plate.ActiveSelf = isCurrent;
        if (isCurrent)
            _animation.Play();
        else
            _animation.Stop();
    }

    protected override void OnLate()
    {
        // The distance is taken to the parent's parent, so the panel must stay two levels below
        // the object that marks the middle.
        var distance = Math.Abs(Object.Position.X - Object.Parent!.Parent!.Position.X);
        // At distance 1 the scale is 0.75 and the alpha 0.81. At distance 2 the scale would be
        // 0.5, so the icon stays at 0.56 with an alpha of 0.7. The value is left unclamped here
        // because the choice of alpha compares it with the limit.
        var scale = 1 - ShrinkPerUnit * distance;
        _icon.Object.LocalScale = new Vector3(Math.Max(scale, SmallScall));
        _icon.Color = Color.White.WithAlpha(scale < SmallScall ? SmallImageAlpha : 1 - FadePerUnit * distance);
    }

    private void OnPressPanel() => _onPress?.Invoke(this);
}
