namespace Orvane;

/// <summary>
/// The base of the screens that share the menu frame: header, footer and tickers. The frame is made once and shows whatever menu
/// screen is open.
/// </summary>
public abstract class MenuController : AppController
{
    private static readonly string[] Frame = ["Header.prefab", "Footer.prefab", "Ticker.prefab", "MissionTicker.prefab", "MissionTips.prefab"];
    private static readonly LiveInstance<Menu> Live = new();

    /// <summary>The frame; none before the first menu screen.</summary>
    public static Menu? Menu => Live.Value;

    /// <summary>Chooses the highlighted tab; without a frame nothing happens.</summary>
    public static void SetFooterStatus(FooterStatus status) => Menu?.SetFooterStatus(status);

    /// <summary>Ends the shared frame.</summary>
    public static void Clear()
    {
        Menu?.Clear();
        Live.Value = null;
    }

    /// <summary>True for a screen that needs the room at the top for itself.</summary>
    public virtual bool DisableHeader() => false;

    /// <summary>True for a screen from which no tab leads away.</summary>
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

    /// <summary>Leads home; from there, after a question, to the title.</summary>
    public override void OnBackKey()
    {
        if (PrefabControllerActivator.SharedInstance.CurrentRootController is not PrefabController { PrefabAssetName: "Home.prefab" })
        {
            Create("Home");
            return;
        }
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = "確認",
            message = "タイトルに戻りますか？",
            onPushSecondButton = () => Create("Title"),
        });
    }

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
