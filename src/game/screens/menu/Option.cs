/*
 * Connects the toggles of the settings screen to the saved GameOption and to the systems they
 * control. LoadGameOption copies the stored state into the toggles, and the OnSet handlers go the
 * other way, writing through Save and applying the effect where there is one. The game social
 * toggle instead follows Social.IsDisconnected and runs a chain of sign-in, server request and
 * result dialog. A cancelled request in that chain ends in LoadGameOption, which brings the
 * toggles back in line with the stored state.
 */
using Orvane.GameSocials;
using Orvane.TakeOverSetting;

namespace Orvane.Options;

/// <summary>The view of the settings screen. Each switch is saved and takes effect at once.</summary>
public sealed class Option : RootObject
{
    private readonly Toggle _bgm = null!;
    private readonly Toggle _sound = null!;
    private readonly Toggle _voice = null!;
    private readonly Toggle _eco = null!;
    private readonly Toggle _notification = null!;
    private readonly Toggle _gameSocial = null!;
    private readonly Text _gameSocialTitle = null!;

    /// <summary>Set when a sign-in has failed. No other is tried until the screen is reopened.</summary>
    private bool _failed;

    private static GameSocial Social => GameSocial.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        LoadGameOption();
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// Applies the choice without saving it; OnSetNotificationOption saves before it calls this.
    /// </summary>
    public static void SetNotification(bool isOn)
    {
        if (isOn)
            PushNotification.Instance.Enable();
        else
            PushNotification.Instance.Disable();
    }

    /// <summary>
    /// SetWithoutNotify keeps the change handlers from running. Otherwise loading would save again,
    /// restart the music and could even send a link or unlink request.
    /// </summary>
    private void LoadGameOption()
    {
        var option = GameData.Instance.UserGameOption;
        _bgm.SetWithoutNotify(option.bgmIsOn);
        _sound.SetWithoutNotify(option.soundIsOn);
        // Stored the other way round: voiceIsOff = false shows the toggle on, and OnSetVoiceOption
        // negates it again.
        _voice.SetWithoutNotify(!option.voiceIsOff);
        _eco.SetWithoutNotify(option.ecoIsOn);
        _notification.SetWithoutNotify(option.notificationIsOn);
        _gameSocial.SetWithoutNotify(!Social.IsDisconnected);
        _gameSocialTitle.Content = $"{Social.PlatformName}接続";
    }

    private static void Save(Action<GameOption> change)
    {
        change(GameData.Instance.UserGameOption);
        GameData.Instance.Save();
    }

    private void OnSetBgmOption(bool isOn)
    {
        Save(option => option.bgmIsOn = isOn);
        // Stops the music in both cases, so switching on starts the main tune afresh.
        MusicManager.Stop();
        if (isOn)
            MusicHelper.PlayMainBGM();
    }

    private void OnSetSoundOption(bool isOn) => Save(option => option.soundIsOn = isOn);
    private void OnSetVoiceOption(bool isOn) => Save(option => option.voiceIsOff = !isOn);

    private void OnSetEcoOption(bool isOn)
    {
        Save(option => option.ecoIsOn = isOn);
        // Either object may be missing, and its step is then skipped while the option stays saved.
        // The tap effect is on just when energy saving is off.
        Performance.Instance?.SetEnergyMode(isOn);
        TapEffect.Instance?.IsEnabled = !isOn;
    }

    private void OnSetNotificationOption(bool isOn)
    {
        Save(option => option.notificationIsOn = isOn);
        SetNotification(isOn);
    }

    private void OnSetGameSocialOption(bool isOn)
    {
        // After a failed sign-in, switching on repeats the error and turns the toggle back off
        // without a new attempt. The last branch tests _failed too, so that this switch-off from
        // code does not send a RemoveRequest.
        if (isOn && _failed)
            CreateGameSocialAuthErrorPopup();
        else if (isOn)
            Link();
        else if (!_failed)
            Unlink();
    }

    /// <summary>
    /// Signs in on the platform first, because the server request needs the platform ID. On success
    /// the loading popup stays open until RequestPlatformUser runs HideLoading as its continuation;
    /// on failure it is closed here, before the error dialog opens.
    /// </summary>
    private void Link()
    {
        LoadingPopupController.Create(GetType(), null);
        Social.Authenticate(isSignedIn =>
        {
            if (isSignedIn)
            {
                RequestPlatformUser(force: false, HideLoading);
                return;
            }
            _failed = true;
            HideLoading();
            CreateGameSocialAuthErrorPopup();
        });

        void HideLoading() => LoadingPopupController.Complete(GetType());
    }

    /// <summary>
    /// Signs out only once the server has answered, so a cancelled request leaves the link in place
    /// and LoadGameOption sets the toggle back.
    /// </summary>
    private void Unlink() => Net.Instance
        .AddRequest(new RemoveRequest(), _ =>
        {
            Social.SignOut();
            CreateGameSocialAuthCancelPopup();
        }, onCancel: LoadGameOption)
        .Request(Net.RequestingLevel.Must);

    /// <param name="continuation">Runs after the response, or when the player cancels the request.</param>
    private void RequestPlatformUser(bool force, Action? continuation = null)
    {
        Net.Instance.AddRequest(new UpdateRequest(Social.GetPlatformId(), force), OnResponse, onCancel: () =>
        {
            continuation?.Invoke();
            LoadGameOption();
        });
        // Queued before the request is sent. The forced retry passes no continuation, because it
        // starts from a question dialog, after the loading popup has been closed.
        if (continuation is not null)
            Net.Instance.Next(continuation);
        Net.Instance.Request(Net.RequestingLevel.Must);

        void OnResponse(UpdateResponse response)
        {
            // A first Ng asks whether to link this account all the same, and a yes repeats the
            // request with force set. An Ng to that request goes to the error popup, so the
            // question cannot repeat itself.
            if (response.status == UpdateResponse.Status.Ok)
                CreateGameSocialAuthSuccessPopup();
            else if (response.status == UpdateResponse.Status.Ng && !force)
                CreateGameSocialAuthForcePopup();
            else
                CreateGameSocialAuthErrorPopup();
        }
    }

    private void CreateGameSocialAuthErrorPopup()
    {
        DialogHelper.CreateDialog(Social.PlatformName, $"{Social.PlatformName}との接続に失敗しました");
        Social.SetDisable(true);
        _gameSocial.IsOn = false;
    }

    private static void CreateGameSocialAuthSuccessPopup()
    {
        // The link must be on first: achievements are not reported while it is off.
        Social.SetDisable(false);
        GameSocialAchievement.SyncUnlockAchievements();
        DialogHelper.CreateDialog(Social.PlatformName, $"{Social.PlatformName}と接続しました");
    }

    private static void CreateGameSocialAuthCancelPopup() =>
        DialogHelper.CreateDialog(Social.PlatformName, $"{Social.PlatformName}を接続解除しました");

    private void CreateGameSocialAuthForcePopup() => CommonPopupController.Ask(
        Social.PlatformName, $"{Social.PlatformName}のアカウントが\n変更されています。\nこのアカウントで接続を行いますか？",
        "はい", () => RequestPlatformUser(force: true), onRefused: () => _gameSocial.IsOn = false);

    private void OnPressTakeOverButton() => NicoNicoManager.PauseBefore(JumpTakeOverSetting);

    /// <summary>
    /// Both callbacks share one parameter object: the response writes the code into it, and the
    /// popup is opened with it afterwards.
    /// </summary>
    private static void JumpTakeOverSetting()
    {
        var parameter = new TakeOverSettingPopupParameter();
        Net.Instance.AddRequest(new TakeOvers.FindRequest(), response => parameter.migrationCode = response.migrationCode)
            .Next(() => PopupController.Create<TakeOverSettingPopupController>(parameter))
            .Request(Net.RequestingLevel.Must);
    }
}
