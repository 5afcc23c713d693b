/*
 * Drives the loading overlay's view from its appearance to its end. WillAppear hides all style
 * groups and runs Visible at once or after a short delay; Visible then activates the groups that
 * belong to the current loading type. While a progress style is set, OnFrame polls the parameter's
 * onProgress for the bar and percentage. LoadingPopupController calls Reset to change the style
 * and Complete to finish, which either destroys the controller or starts WaitForTap, which waits
 * for the click handler to set _isTapped.
 */
using System.Globalization;

namespace Orvane.LoadingPopups;

/// <summary>The view of the loading overlay: shows one of the loading styles, and can wait for a tap before it ends.</summary>
public sealed class LoadingPopup : RootObject, IPointerClick
{
    /// <summary>Seconds before the overlay becomes visible, so that short waits show nothing.</summary>
    private const double IdleTimeUntilVisible = 0.3;
    /// <summary>
    /// Alpha values for _blind: about 0.004, which is practically invisible, and about 0.6.
    /// </summary>
    private const float ClearBlind = 1 / 256f;
    private const float DarkBlind = 153 / 256f;

    private readonly Picture _blind = null!;
    private readonly GameObject _loadingAnimation = null!;
    private readonly GameObject _progressRoot = null!;
    private readonly Picture _progressBar = null!;
    private readonly Text _progressText = null!;
    private readonly GameObject _firstLoadingRoot = null!;
    private readonly Picture _firstProgressBar = null!;
    private readonly Text _firstProgressText = null!;
    private readonly GameObject _tipsRoot = null!;
    private readonly Text _tipsTitle = null!;
    private readonly Text _tipsBody = null!;
    private readonly HyphenationJpn _jpn = null!;
    private readonly GameObject _battleLoading = null!;
    private readonly GameObject _tapToStart = null!;
    private LoadingPopupParameter _parameter = new();
    private bool _isTapped;

    /// <summary>True while the overlay prompts the player to tap.</summary>
    public bool Interactable => _tapToStart.ActiveSelf;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // A missing or different parameter falls back to tips. The result is also stored on the
        // controller, where LoadingPopupController.IsWaitingTap and its loading type comparison
        // read it.
        _parameter = parameter as LoadingPopupParameter ?? new LoadingPopupParameter { loadingType = LoadingType.Tips };
        Controller.parameter = _parameter;
        _battleLoading.ActiveSelf = false;
        _loadingAnimation.ActiveSelf = false;
        _progressRoot.ActiveSelf = false;
        _tipsRoot.ActiveSelf = false;
        _firstLoadingRoot.ActiveSelf = false;
        _tapToStart.ActiveSelf = false;
        _blind.Color = _blind.Color.WithAlpha(ClearBlind);

        // Drops a delayed Visible left from an earlier appearance, which could otherwise end the
        // new delay early.
        CancelCalls();
        if (_parameter.immediately)
            Visible();
        else
            Call(Visible, IdleTimeUntilVisible, Clock.Real);
        base.WillAppear(parameter, completion);
    }

    /// <summary>Switches to the style of another parameter immediately.</summary>
    public void Reset(LoadingPopupParameter parameter)
    {
        _parameter = parameter;
        Visible();
    }

    /// <summary>Closes the overlay. If it waits for a tap, it stays open instead and runs the callback after the tap.</summary>
    public void Complete(Action? completed)
    {
        if (!_parameter.isWaitingTap)
            GetController<LoadingPopupController>().Destroy();
        else if (completed is not null)
            Start(WaitForTap(completed));
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer) => _isTapped = true;

    protected override void OnFrame()
    {
        // Other styles have no bar, and without onProgress there is nothing to count.
        if (_parameter is not { loadingType: LoadingType.Progress or LoadingType.First, onProgress: { } count })
            return;
        // A maxCount of 0 yields 0 instead of a division by zero, and a count beyond the maximum
        // stays at 1.
        var fraction = _parameter.maxCount > 0 ? Math.Clamp((float)count() / _parameter.maxCount, 0, 1) : 0;
        var (bar, text) = _parameter.loadingType == LoadingType.First
            ? (_firstProgressBar, _firstProgressText)
            : (_progressBar, _progressText);
        bar.Fill = fraction;
        // The cast truncates, so 199 of 200 shows 99% and 100% appears only at the full count.
        text.Content = string.Create(CultureInfo.InvariantCulture, $"{(int)(fraction * 100)}%");
    }

    private void ShowTip()
    {
        // Tips are loaded by number from 1 to count. If none is found, the texts stay as they
        // were.
        var count = Asset.FindAssetNames<TipsForm>().Length;
        if (count == 0 || Asset.Load<TipsForm>(Game.Random.Next(count) + 1) is not { } tip)
            return;
        _tipsTitle.Content = tip.Title;
        _jpn.SetPhrases(tip.Body);
    }

    private void Visible()
    {
        // Reset can get here before the delay is over, so the pending call is cancelled to keep it
        // from running a second time.
        CancelCalls();
        var type = _parameter.loadingType;
        _loadingAnimation.ActiveSelf = type is not (LoadingType.Tips or LoadingType.First);
        _firstLoadingRoot.ActiveSelf = type == LoadingType.First;
        // None shows the loading animation and leaves the blind, tips and progress groups
        // untouched.
        if (type == LoadingType.None)
            return;

        // Tested before _tipsRoot is activated below, so switching from tips to tips keeps the
        // text the player is reading.
        if (type == LoadingType.Tips && !_tipsRoot.ActiveSelf)
            ShowTip();
        _progressRoot.ActiveSelf = type == LoadingType.Progress;
        _tipsRoot.ActiveSelf = type == LoadingType.Tips;
        if (type == LoadingType.Tips)
        {
            _battleLoading.ActiveSelf = true;
            _tapToStart.ActiveSelf = false;
        }
        _blind.Color = type switch
        {
            LoadingType.Loading => _blind.Color.WithAlpha(ClearBlind),
            LoadingType.Tips => Color.Black,
            _ => _blind.Color.WithAlpha(DarkBlind),
        };
    }

    private IEnumerator<Wait> WaitForTap(Action completed)
    {
        var events = TslApplication.SharedInstance.EventSystem;
        _battleLoading.ActiveSelf = false;
        _tapToStart.ActiveSelf = true;
        // Clears any click made during loading, which would otherwise end the wait at once.
        _isTapped = false;
        while (!_isTapped)
        {
            // Set every frame, because any screen that finishes opening meanwhile switches input off again.
            events.IsOn = true;
            yield return Wait.Frame;
        }
        // Touch input is off again before the callback runs.
        events.IsOn = false;
        _tapToStart.ActiveSelf = false;
        completed();
    }
}
