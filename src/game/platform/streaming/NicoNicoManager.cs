namespace Orvane;

/// <summary>Live broadcasting through the device's streaming service. The desktop has none.</summary>
public sealed class NicoNicoManager : SingletonGameObject<NicoNicoManager>
{
    private const string title = "ミルフィを生放送！";
    private const string description = "「ミルフィオ」を実況生放送！";

    private readonly string[] pickupContents = ["milfio"];
    private readonly string[] uneditableTags = ["ミルフィオ", "ミルフィ", "ルマクラフト", "ルマクラ", "ソラミネ", "Lumacraft"];

    public static NicoNicoManager Instance => SharedInstance;

    /// <summary>Whether the device can broadcast.</summary>
    public static new bool IsEnabled => Service.IsSupported;

    /// <summary>Whether a broadcast is running and not paused.</summary>
    public static bool IsActive => Service.IsPublishing;

    private static ILiveStreaming Service => Game.Current.Device.Streaming;

    private Broadcast Broadcast => new(title, description, uneditableTags);

    /// <summary>Opens something private: at once, or during a broadcast after the player has agreed to pause it.</summary>
    public static void PauseBefore(Action open)
    {
        if (IsActive)
            Popup.StopConfirm(open);
        else
            open();
    }

    public void ShowPortalView()
    {
        if (!Service.ShowPortalView(pickupContents, Broadcast))
            Popup.DefaultError();
    }

    public void ShowPublishView()
    {
        if (!Service.ShowPublishView(Broadcast))
            Popup.DefaultError();
    }

    public void ShowNicoNicoMenu()
    {
        if (IsActive)
            Service.ShowPublishMenu();
        else
            ShowPublishView();
    }

    public void PausePublish()
    {
        if (IsActive)
            Service.PausePublishing();
    }

    protected override void OnCreated() => Service.ReadyForPublishing = StartPublishing;

    private static void StartPublishing() => Service.StartPublishing(Game.Current.Library.Find<Sprite>("NicoNico/background_android"));

    public static class Popup
    {
        /// <summary>Asks to pause the broadcast before private data is shown, and continues only if the player agrees.</summary>
        public static void StopConfirm(Action completion) =>
            CommonPopupController.Ask("ニコニコ", "個人情報保護のため\n生放送を一時停止しますか？", "はい", type: ButtonType.RiskIcon, action: () =>
            {
                Instance.PausePublish();
                completion();
            });

        public static void UnsupportedError() => DialogHelper.CreateDialog("エラー", "この端末は生放送機能\nサポート対象外となります");

        public static void DefaultError() => DialogHelper.CreateDialog("エラー", "エラーが発生しました。\n現在ご利用することができません");
    }
}
