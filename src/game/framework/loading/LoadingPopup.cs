using System.Globalization;
using Tessel;

namespace Orvane.LoadingPopups;

/// <summary>The looks of the loading overlay, and the wait for the player's tap.</summary>
public sealed class LoadingPopup : RootObject, IPointerClick
{
    /// <summary>A wait shorter than this shows nothing.</summary>
    private const double IdleTimeUntilVisible = 0.3;
    private const float ClearBlind = 1 / 256f;
    private const float DarkBlind = 153 / 256f;

    private readonly Picture _blind = null!;
    private readonly GameObject _loadingAnimation = null!;
    private readonly GameObject _progressRoot = null!;
    private readonly Gauge _progressBar = null!;
    private readonly Text _progressText = null!;
    private readonly GameObject _firstLoadingRoot = null!;
    private readonly Gauge _firstProgressBar = null!;
    private readonly Text _firstProgressText = null!;
    private readonly GameObject _tipsRoot = null!;
    private readonly Text _tipsTitle = null!;
    private readonly Text _tipsBody = null!;
    private readonly HyphenationJpn _jpn = null!;
    private readonly GameObject _battleLoading = null!;
    private readonly Picture _tapToStart = null!;
    private LoadingPopupParameter _parameter = new();
    private bool _isTapped;

    /// <summary>True while the player is asked to tap.</summary>
    public bool Interactable => _tapToStart.Object.ActiveSelf;
}
