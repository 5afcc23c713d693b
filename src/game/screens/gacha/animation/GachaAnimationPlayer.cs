/*
 * Plays a draw from the opening voice to the last unit's card as one chain of coroutines. PlayAll
 * runs the phases in order, and each phase waits for a motion, a drag or a tap. The pointer
 * methods only forward to delegates that the current phase sets, so input does nothing in phases
 * that set none. Two more pieces of shared state steer the taps: _state tells what a tap means for
 * the running motion, and _tryJumpNext ends the wait for it. Motion events arrive in Callback,
 * which runs the actions that ShowUnit registered.
 */
using System.Numerics;

namespace Orvane.GachaAnimations;

/// <summary>
/// Runs the draw animation: the player pulls the ball and lets go, the machine drops the capsules, and each one opens in turn. The
/// motions' events time the sounds, the unit's entrance and its card; a tap skips ahead.
/// </summary>
public sealed class GachaAnimationPlayer : Component, IDragBegin, IDrag, IDragEnd, IPointerDown, IPointerUp
{
    /// <summary>
    /// Only a draw of exactly this many units plays the scene with the dropping capsules.
    /// </summary>
    public const int IconMax = 11;

    /// <summary>
    /// With the base at -256, the ball can be pulled down by less than 136.
    /// </summary>
    private const float LowestBallY = -392;
    private const string UnitPlay = "UnitPlay";
    private const string UnitStatusAppear = "UnitStatusAppear";
    private const string SkipFrame = "SkipFrame";

    private static readonly Vector3 GachaBallBasePos = new(0, -256, 0);

    private readonly GachaAnimationEffect _gachaAnimation = null!;
    private readonly GachaAnimationEffect _gachaBall = null!;
    private readonly GachaAnimationEffect _gachaResult = null!;
    private readonly GameObject _canvasForFlipbook = null!;
    private readonly Template _gachaAnimationBallPrefab = null!;
    private readonly GachaUnitStatus _unitStatus = null!;
    private readonly GachaBallPreview _ballPreview = null!;
    private readonly GameObject _unitRoot = null!;
    private readonly GameObject _limitOverNotice = null!;
    private readonly Text _limitOverText = null!;
    private readonly GameObject _tapNotice = null!;

    /// <summary>Where a pull must begin.</summary>
    private readonly Rectangle _pullCollider = null!;

    /// <summary>By rarity, from two stars.</summary>
    private readonly Sprite[] _ballSprites = null!;

    /// <summary>Actions that run once, when a motion raises the event of that name.</summary>
    private readonly Dictionary<string, Action> _userDataCallbackMap = [];

    /// <summary>
    /// Null while no pull is expected. WaitingPull sets both drag handlers and WaitingShot clears
    /// them.
    /// </summary>
    private Action<PointerEvent>? _onBeginDrag;
    private Action<PointerEvent>? _onDrag;
    /// <summary>
    /// Null until the first unit is shown, so a tap cannot skip the machine's motions.
    /// </summary>
    private Action? _onPointerUp;
    private State _state;
    private bool _isDragging;
    /// <summary>
    /// Set by a tap and reset at the start of each awaited motion. It stays true after a skip,
    /// which WaitingTap relies on.
    /// </summary>
    private bool _tryJumpNext;

    /// <summary>
    /// In Start, a tap jumps ahead within the unit's motion. In the other two states it ends the
    /// motion that is running.
    /// </summary>
    private enum State
    {
        Start = 0,
        SkipFrame = 1,
        LimitOver = 2,
    }

    /// <summary>
    /// Rarities below 2 share the motion of 2: a best rarity of 1 gives "shot_2", and 5 gives
    /// "shot_5".
    /// </summary>
    public static string GetShotAnimationName(bool isPointGacha, RarityType best) =>
        isPointGacha ? "shot_point" : $"shot_{Math.Max((int)best, 2)}";

    public void Play(GachaResultParameter result, Action completion) => Start(PlayAll(result, completion));

    void IDragBegin.OnDragBegin(PointerEvent pointer)
    {
        // Set for a drag that begins anywhere, not only on the ball. WaitingPull decides whether
        // the drag counts.
        _isDragging = true;
        _onBeginDrag?.Invoke(pointer);
    }

    void IDrag.OnDrag(PointerEvent pointer) => _onDrag?.Invoke(pointer);
    void IDragEnd.OnDragEnd(PointerEvent pointer) => _isDragging = false;

    /// <summary>The up event goes only to the object that received the down event.</summary>
    void IPointerDown.OnPointerDown(PointerEvent pointer) { }

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        if (!pointer.IsCancelled)
            _onPointerUp?.Invoke();
    }

    /// <summary>
    /// The appended Normal keeps Max from throwing when there are no units.
    /// </summary>
    private static RarityType GetMaxRarity(GachaResultParty[] units) =>
        units.Select(unit => unit.Party.SpecForm.rarity).Append(RarityType.Normal).Max();

    /// <summary>The weights of the voices 1 to 4. The lower numbers promise more.</summary>
    private static int[] CvRate(RarityType best) => best switch
    {
        RarityType.UltraRare => [12, 5, 2, 1],
        RarityType.SuperRare => [0, 12, 5, 3],
        RarityType.HighRare => [0, 0, 3, 1],
        RarityType.Rare => [0, 0, 2, 3],
        _ => [0, 0, 1, 3],
    };

    private IEnumerator<Wait> PlayAll(GachaResultParameter result, Action completion)
    {
        var units = result.partyList;
        var isPointGacha = result.type == GachaType.DuvereCoin;
        var best = GetMaxRarity(units);
        // Each voice number is repeated by its weight, so a uniform pick follows the weights. For
        // HighRare, [0, 0, 3, 1] becomes [3, 3, 3, 4]: voice 3 has a chance of 3 in 4, and voices
        // 1 and 2 cannot come up.
        var voices = CvRate(best).SelectMany((weight, index) => Enumerable.Repeat(index + 1, weight)).ToArray();
        SoundCVHelper.Play($"gacha{voices[Game.Random.Next(voices.Length)]}");

        _gachaAnimation.Show(Callback);
        yield return Wait.For(WaitingAnimation(_gachaAnimation, isPointGacha ? "start_point" : "start"));
        _gachaAnimation.Loop(isPointGacha ? "idle_point" : "idle");
        _gachaBall.Show(Callback);
        _gachaBall.Loop("idle");
        yield return Wait.For(WaitingPull());
        _gachaBall.Loop("rotate");
        yield return Wait.For(WaitingShot());
        _gachaBall.Hide();
        yield return Wait.For(WaitingAnimation(_gachaAnimation, GetShotAnimationName(isPointGacha, best)));
        if (!isPointGacha && units.Length == IconMax)
        {
            // The capsules must exist before the motion starts, as they follow its animated parts.
            ShowSpriteBall11(units);
            yield return Wait.For(WaitingAnimation(_gachaAnimation, "ball10Appear"));
            HideSpriteBall11();
        }
        _gachaAnimation.Hide();

        _gachaResult.Show(Callback);
        // Must come before the loop, whose SetCurrentBall and Remove look up the icons built here.
        _ballPreview.TryShowSpriteIcon11(units);
        foreach (var (index, unit) in units.Index())
        {
            _ballPreview.SetCurrentBall(index);
            yield return Wait.For(ShowUnit(unit));
            _ballPreview.Remove(index);
        }
        // Reached only after the last unit's card has been tapped away.
        completion();
    }

    /// <summary>Waits for a drag that begins on the ball and moves down. The ball follows it from then on.</summary>
    private IEnumerator<Wait> WaitingPull()
    {
        var (isOnBall, isPulled) = (false, false);
        // Tests where the pointer went down, not where it is once the drag is recognised, so a
        // fast pull that has already left the ball still counts.
        _onBeginDrag = pointer => isOnBall = _pullCollider.Box.Contains(_pullCollider.FromScreen(pointer.PressPosition));
        _onDrag = pointer =>
        {
            // Screen Y grows upwards here, so a downward pull is positive. A press at 500 that has
            // moved to 440 gives 60 and puts the ball at -256 - 60 = -316.
            var distance = pointer.PressPosition.Y - pointer.Position.Y;
            if (!isOnBall || distance <= 0)
                return;
            isPulled = true;
            var y = GachaBallBasePos.Y - distance;
            // The ball only ever moves down: moving the pointer back up leaves it in place, and
            // positions at or beyond the lowest point are ignored.
            if (y > LowestBallY && y < _gachaBall.Object.LocalPosition.Y)
                _gachaBall.Object.LocalPosition = GachaBallBasePos with { Y = y };
        };
        // The handlers stay set after this wait, so the ball keeps following until WaitingShot
        // clears them.
        yield return Wait.Until(() => isPulled);
    }

    /// <summary>Waits for the pull to end. After a quick flick, it has ended already.</summary>
    private IEnumerator<Wait> WaitingShot()
    {
        yield return Wait.While(() => _isDragging);
        (_onBeginDrag, _onDrag) = (null, null);
    }

    /// <summary>
    /// Ends when the motion completes or a tap sets _tryJumpNext, whichever comes first.
    /// </summary>
    private IEnumerator<Wait> WaitingAnimation(GachaAnimationEffect layer, string motion)
    {
        var hasEnded = false;
        // Without this reset, the tap that ended one motion would end the next one at once. It
        // also means that a tap that skipped a unit's motion no longer counts after a limit-over
        // motion.
        _tryJumpNext = false;
        layer.FbAnimation.Play(motion, () => hasEnded = true);
        yield return Wait.Until(() => hasEnded || _tryJumpNext);
        yield return Wait.Frame;
    }

    private void ShowSpriteBall11(GachaResultParty[] units)
    {
        foreach (var (index, unit) in units.Index())
        {
            var ball = _gachaAnimationBallPrefab.Instantiate(_canvasForFlipbook);
            // Parts are numbered from 01, so the unit at index 0 follows "balls/ball_01".
            ball.Get<GachaBallBinder>()!.SetOwner(_gachaAnimation.Flipbook.Part($"balls/ball_{index + 1:00}")!.Object);
            // The sprites start at two stars: rarity 5 takes index 3, and rarity 1 is raised to
            // index 0.
            ball.Get<Picture>()!.Sprite = _ballSprites[Math.Max((int)unit.Party.SpecForm.rarity - 2, 0)];
        }
    }

    private void HideSpriteBall11() => _canvasForFlipbook.ActiveSelf = false;

    private IEnumerator<Wait> ShowUnit(GachaResultParty unit)
    {
        var motion = $"star{(int)unit.Party.SpecForm.rarity:00}";
        // The state, the card's contents and the callbacks must be ready before the motion starts,
        // because its events use them.
        _state = State.Start;
        _unitStatus.SetUnitStatus(unit);
        _unitRoot.DestroyChildren();
        _userDataCallbackMap[UnitPlay] = () => PlayUnit(unit.Party);
        _userDataCallbackMap[UnitStatusAppear] = () => _unitStatus.Object.ActiveSelf = true;
        _userDataCallbackMap[SkipFrame] = () => _state = State.SkipFrame;
        // Stays in place during the limit-over motion too, where _state makes a tap end that
        // motion.
        _onPointerUp = () => Jump(motion);
        yield return Wait.For(WaitingAnimation(_gachaResult, motion));

        // A Count above 0 adds a second motion with a notice: a gift at the maximum grade,
        // otherwise the new level cap for that count.
        if (unit.Count > 0)
        {
            _state = State.LimitOver;
            _unitStatus.Object.ActiveSelf = false;
            _limitOverText.Content = unit.IsMaxGradeUp
                ? "もう限界！ おみやげをくれました"
                : $"レベルの上限が{unit.Party.GetMaxLevel(unit.Count)}に上がりました！";
            _limitOverNotice.ActiveSelf = true;
            yield return Wait.For(WaitingAnimation(_gachaResult, "LimitOver"));
        }
        // Drops the actions whose events were never raised, so that a later event cannot run them
        // for this unit.
        _userDataCallbackMap.Clear();
        yield return Wait.For(WaitingTap());
        // Hides the card so that the next unit's stays hidden until its own UnitStatusAppear.
        _unitStatus.Object.ActiveSelf = _limitOverNotice.ActiveSelf = false;
    }

    /// <summary>A tap that skipped the last motion also counts.</summary>
    private IEnumerator<Wait> WaitingTap()
    {
        if (!_tryJumpNext)
        {
            _tapNotice.ActiveSelf = true;
            _onPointerUp = () => _tryJumpNext = true;
            yield return Wait.Until(() => _tryJumpNext);
        }
        (_onPointerUp, _tapNotice.ActiveSelf) = (null, false);
    }

    /// <summary>
    /// The motions are queued: "appear" once, then "attack" for UltraRare only, then "idle" without
    /// end.
    /// </summary>
    private void PlayUnit(Party party) => PartyHelper.CreateFlipbook(_unitRoot, party, showRarity: false, animation =>
    {
        animation.Play("appear", loop: false, times: 1);
        if (party.SpecForm.rarity == RarityType.UltraRare)
            animation.Next("attack", loop: false);
        animation.Next("idle", loop: true);
    });

    private void Jump(string motion)
    {
        if (_state != State.Start)
        {
            JumpNext();
            return;
        }
        _gachaResult.JumpTo(motion, SkipFrame);
        // The jump passes over these events, so they are raised by hand. Those that already ran
        // have left the map and do not run twice. The last one moves _state on, so the next tap
        // ends the motion.
        Callback(UnitPlay);
        Callback(UnitStatusAppear);
        Callback(SkipFrame);
    }

    /// <summary>Ends the running motion, which leads to the limit-over motion or to the next unit.</summary>
    private void JumpNext()
    {
        // Releases WaitingAnimation, which would otherwise keep waiting for the end of a motion
        // that is stopped here.
        _tryJumpNext = true;
        _gachaResult.Flipbook.Stop();
    }

    /// <summary>An event such as "Se03" plays the sound effect "Gacha03".</summary>
    private void Callback(string text)
    {
        // The action is taken out before it runs, so a repeated event finds nothing.
        if (_userDataCallbackMap.Remove(text, out var action))
            action();
        if (text.Contains("Se", StringComparison.Ordinal))
            SoundFXHelper.Play("Gacha" + string.Concat(text.Where(char.IsAsciiDigit)));
    }
}
