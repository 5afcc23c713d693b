/*
 * Shows one spec and lets the player step through the motions of its flipbook. WillAppear fills
 * the profile and the tabs, then collects the motions that AnimationNameMap can label. Each press
 * of the button moves _currentAnimation on and starts a Replay routine for the motion it points
 * to. That index belongs to _libraryAnimations, so the two must be set together.
 */
using Orvane.PartyDetails;

namespace Orvane.PartyLibraries;

/// <summary>The view of a catalogue page: a spec's base values, and a button that steps through the cat's motions.</summary>
public sealed class PartyLibraryDetail : RootObject
{
    /// <summary>Seconds between two plays of the chosen motion.</summary>
    private const float waitTime = 3;

    private static readonly Dictionary<string, string> AnimationNameMap = new()
    {
        ["appear"] = "出現",
        ["idle"] = "待機",
        ["attack"] = "攻撃",
        ["walk"] = "歩く",
        ["damage"] = "ダメージ",
        ["glad"] = "喜ぶ",
        ["magic"] = "魔法",
        ["magic_cast"] = "魔法準備",
        ["sp_combat"] = "多段攻撃",
        ["ball"] = "ボール",
    };

    private readonly PartyProfile _profile = null!;
    private readonly PartyTabs _tabs = null!;
    private readonly Text _animationText = null!;

    private PartySpecForm _form = null!;
    private FlipbookAnimation? _animation;
    private string[] _libraryAnimations = [];
    private int _currentAnimation;
    private Routine? _replayRoutine;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _form = ((PartyLibraryParamiter)parameter!).partySpecForm;
        _animation = _profile.Set(_form);
        _tabs.SetTabsArea(_form);
        _libraryAnimations = GetLibraryAnimations();
        // The index is -1 if the flipbook has no such motion. The first press then still works,
        // because GetNext turns -1 into 0.
        _currentAnimation = FindAnimationByName("appear");
        _animationText.Content = AnimationNameMap["appear"];
        base.WillAppear(parameter, completion);
    }

    /// <summary>The cat's motions that have a label.</summary>
    private string[] GetLibraryAnimations() =>
        [.. (_animation?.Flipbook?.Motions ?? []).Select(motion => motion.Name).Where(AnimationNameMap.ContainsKey)];

    private int FindAnimationByName(string name) => Array.IndexOf(_libraryAnimations, name);
    /// <summary>
    /// Wraps at the end: with four motions, 3 is followed by 0. An empty array would divide by
    /// zero, so the button handler checks the length first.
    /// </summary>
    private int GetNext() => (_currentAnimation + 1) % _libraryAnimations.Length;

    private void OnPressChangeAnimationBtn()
    {
        if (_animation is null || _libraryAnimations.Length == 0)
            return;
        // Replay never ends by itself. Without this stop, the old routine would go on and
        // interrupt the new motion with the previous one.
        _replayRoutine?.Stop();
        _currentAnimation = GetNext();
        var action = _libraryAnimations[_currentAnimation];
        _animationText.Content = AnimationNameMap[action];
        if (action == "walk")
            _animation.Play(action, loop: true, times: 1);
        _replayRoutine = Start(Replay(_animation, action));
    }

    private IEnumerator<Wait> Replay(FlipbookAnimation animation, string action)
    {
        // The badge that counts a magician's casts has no meaning outside a battle.
        if (_form.type == UnitType.Magician && animation.Flipbook is { } player)
            (player.Part("magic_num_bg") ?? player.Part("cast_num_bg"))?.IsHidden = true;
        while (true)
        {
            // The motion plays once and the cat then idles until the wait is over, so a short
            // motion is followed by a pause and not by an immediate repeat.
            animation.Play(action, loop: false, times: 1).Next("idle", loop: true);
            yield return Wait.Seconds(waitTime, Clock.Real);
        }
    }
}
