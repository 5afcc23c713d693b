using System.Numerics;

namespace Orvane;

/// <summary>
/// Shrinks a button or toggle while it is pressed and springs it back. Even a very short tap stays pressed long enough to be
/// seen.
/// </summary>
public sealed class ButtonAnimation : Component, IPointerDown, IPointerUp, IPointerExit
{
    private const float PressedScale = 0.95f;
    private const double MinPressSeconds = 0.1;

    private readonly GameObject? _target;
    private ISelectable? _button;
    private GameObject _rectTransform = null!;
    private bool exited = true;
    private bool moving;
    private bool onmouse;

    /// <summary>The resting scale, which the animation multiplies.</summary>
    public Vector3 InitialScale { get; set; }

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (_button is not { IsInteractable: true })
            return;
        if (Object.Get<Animator>() is { } animator)
        {
            animator.Destroy();
            Game.Log.Info("animatorを削除しました。");
        }
        (exited, moving, onmouse) = (false, true, true);
        StopRoutines();
        Start(EndPress());
        Scale(1, PressedScale, 0.08);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        if (TryRelease())
            Release();
    }

    void IPointerExit.OnPointerExit(PointerEvent pointer)
    {
        if (TryRelease())
            Scale(PressedScale, 1, 0.05);
    }

    protected override void OnFirstFrame()
    {
        _button = Object.Get<ISelectable>();
        _rectTransform = _target ?? Object;
        InitialScale = _rectTransform.LocalScale;
        if (_button is null)
            Game.Log.Warning($"{Object.Parent?.Name}/{Object.Name} has a ButtonAnimation but nothing to press.");
    }

    protected override void OnDisabled()
    {
        // A disabled object gets no pointer-up event, so reset here.
        if (exited)
            return;
        (exited, moving, onmouse) = (true, false, false);
        OnUpdateLocalScale(1);
    }

    /// <summary>Ends the press. Returns true if the release animation should start now.</summary>
    private bool TryRelease()
    {
        onmouse = false;
        if (exited || moving)
            return false;
        exited = true;
        return true;
    }

    private IEnumerator<Wait> EndPress()
    {
        yield return Wait.Seconds(MinPressSeconds, Clock.Real);
        moving = false;
        if (exited || onmouse)
            yield break;
        exited = true;
        Release();
    }

    private void Release() => Scale(PressedScale, 1.04f, 0.06, PointerUpAnimation2);

    private void PointerUpAnimation2() => Scale(1.04f, 1, 0.1);

    private void Scale(float from, float to, double seconds, Action? end = null) =>
        Tween.Value(this, from, to, seconds, Ease.Linear, OnUpdateLocalScale, clock: Clock.Real, end: end);

    private void OnUpdateLocalScale(float value)
    {
        if (_rectTransform.IsAlive())
            _rectTransform.LocalScale = InitialScale * value;
    }
}
