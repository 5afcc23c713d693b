/*
 * Drives the title screen from the hidden start prompt to the start of the game. WillAppear makes
 * the screen not ready, OnFrame makes it ready once TitleController has finished loading, and a
 * tap then leads through StartGame to the home screen or a tutorial scenario. The active state of
 * _tapStart is the ready flag that OnFrame and StartGame share.
 */
namespace Orvane.Titles;

/// <summary>The title screen's view. Once loading is complete, a tap anywhere starts the game.</summary>
public sealed class Title : RootObject, IPointerClick
{
    private readonly GameObject _tapStart = null!;
    private readonly Button[] _buttons = null!;
    private readonly Text _version = null!;
    private readonly GameObject _developerButtons = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // Both conditions must hold: assets come from Resource, and the parameter is not
        // restricted to TapToStartOnly. A null parameter counts as unrestricted.
        _developerButtons.ActiveSelf = Asset.Source == Assets.Config.AssetType.Resource
            && parameter is not TitleParameter { restriction: TitleParameter.Restriction.TapToStartOnly };
        _version.Content = ClientConfig.GetDisplayInformation();
        SetReady(false);
        base.WillAppear(parameter, completion);
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer) => StartGame();

    /// <summary>Shows the prompt when loading completes, and again if a tap did not leave the screen.</summary>
    protected override void OnFrame()
    {
        // The tutorial begins over the title, and must not be started again from there.
        if (ScenarioPlayer.HasInstance)
            return;
        if (!_tapStart.ActiveSelf && !LoadingPopupController.Exists && GetController<TitleController>().LoadingCompleted)
            SetReady(true);
    }

    /// <summary>
    /// Changes the prompt and the buttons together, so the buttons cannot be pressed while loading
    /// still runs.
    /// </summary>
    private void SetReady(bool isReady)
    {
        _tapStart.ActiveSelf = isReady;
        foreach (var button in _buttons)
            button.IsInteractable = isReady;
    }

    private void StartGame()
    {
        // This test comes before the ready check, so a tap shows the asset error even while the
        // prompt is hidden.
        if (!Asset.IsEnable)
        {
            AppController.PopupAssetUnenabledError();
            return;
        }
        if (!_tapStart.ActiveSelf)
            return;

        // Hiding the prompt first makes a second tap return at the check above. If the game stays
        // on this screen, OnFrame brings the prompt back.
        _tapStart.ActiveSelf = false;
        SoundFXHelper.Play("Tap", forced: true, loop: false, delay: 0);
        SoundCVHelper.ClearCache();
        SoundFXHelper.ClearCache();
        var player = GameData.Instance.Player;
        GameData.Instance.SetVersion(GameData.Version.Release);
        // A finished tutorial leads home; otherwise the scenario that FindScenario returns is
        // played. If it returns null, nothing opens and the player can tap again.
        if (player.IsTutorialFinished)
            Frameworks.Controller.Create<HomeController>();
        else if (player.FindScenario() is { } scenario)
            ScenarioPlayer.Play(scenario);
    }

    private void OnPressTitleMenuBtn() => PopupController.Create<TitleMenuPopupController>();
    private void OnPressTakeOverButton() => PopupController.Create<TakeOverPopupController>();
    private void OnPressInquiry() => PopupController.Create<InquiryPopupController>();
    private void OnPressOpeningBtn() =>
        PopupController.Create<OpeningMovieController>(new OpeningMovieParameter { closeType = OpeningMovieParameter.CloseType.Close });
    private void OnPressPrototypeBtn() => GetController<TitleController>().OnPressPrototypeBtn();
    /// <summary>
    /// Takes the same path as a tap on the screen, including its checks.
    /// </summary>
    private void OnPressWireframeBtn() => StartGame();
}
