namespace Orvane;

/// <summary>
/// Base class of the screens that share the menu frame (header, footer and tickers). The frame is created once and stays across
/// screens.
/// </summary>
public abstract class MenuController : AppController
{
    private static readonly string[] Frame =
        ["Header.prefab", "Footer.prefab", "Ticker.prefab", "MissionTicker.prefab", "MissionTips.prefab"];
    private static readonly LiveInstance<Menu> Live = new();

    /// <summary>The frame, or null before the first menu screen.</summary>
    public static Menu? Menu => Live.Value;

    /// <summary>Whether an incoming link may open now.</summary>
    public virtual bool AcceptsLinks => true;

    /// <summary>The footer tab that the screen belongs to. With none, the previous screen's tab stays highlighted.</summary>
    protected virtual FooterStatus Tab => FooterStatus.None;

    /// <summary>Selects the highlighted tab. Does nothing if there is no frame.</summary>
    public static void SetFooterStatus(FooterStatus status) => Menu?.SetFooterStatus(status);

    /// <summary>Destroys the frame's contents.</summary>
    public static void Clear()
    {
        Menu?.Clear();
        Live.Value = null;
    }

    /// <summary>Override to return true if the screen has no header.</summary>
    public virtual bool DisableHeader() => false;

    /// <summary>Override to return true if the screen has no footer.</summary>
    public virtual bool DisableFooter() => false;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        Menu?.Controller = this;
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        if (!DisableFooter())
            MusicHelper.AddMainToRequest();
        Asset.AddToRequest(Frame, Asset.DependencyMode.None);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnPostRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        if (Tab != FooterStatus.None)
            SetFooterStatus(Tab);
        Menu?.WillAppear(parameter, completion);
        base.OnPostRequestAssets(parameter, completion);
    }

    public override void OnAppear()
    {
        base.OnAppear();
        if (Menu is not { } menu)
            return;
        menu.Object.ActiveSelf = true;
        Start(AppearMenu(menu));
    }

    public override void OnDisappear()
    {
        base.OnDisappear();
        if (Menu is not { } menu)
            return;
        menu.Disappear();
        menu.Object.ActiveSelf = false;
    }

    /// <summary>Goes to the home screen; from home, goes to the title after a confirmation. Ignored in the tutorial.</summary>
    public override void OnBackKey()
    {
        if (!GameData.Instance.Player.IsTutorialFinished)
            return;
        if (PrefabControllerActivator.SharedInstance.CurrentRootController?.Object.Name != ScreenNames.Home)
        {
            Create(ScreenNames.Home);
            return;
        }
        CommonPopupController.Ask("確認", "タイトルに戻りますか？", "はい", () => Create(ScreenNames.Title));
    }

    protected override void OnUncovered() => Menu?.Footer?.SetFooterStatus(Tab);

    protected override void OnCreated()
    {
        base.OnCreated();
        Live.Value ??= TslApplication.SharedInstance.Object.Find("Menu")?.Get<Menu>();
    }

    private static IEnumerator<Wait> AppearMenu(Menu menu)
    {
        yield return Wait.Frame;
        menu.Appear();
    }
}
