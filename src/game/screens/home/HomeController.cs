namespace Orvane;

/// <summary>The home screen, the hub of the menus.</summary>
public sealed class HomeController : MenuController
{
    public static string PrefabName => "Home";

    /// <summary>
    /// A link would put its screen or dialog between the day's login popups. When home opens beneath the menu, they wait until the menu
    /// is closed, and a link need not.
    /// </summary>
    public override bool AcceptsLinks =>
        GetRootObject<Homes.Home>()?.LoginChain is { } logins && (logins.IsOver || logins.BegunOn == default && !IsOnTop);

    protected override FooterStatus Tab => FooterStatus.Home;

    /// <summary>Reads the resident assets that home needs ahead of time, which takes a third off its first opening.</summary>
    public static void Preload()
    {
        _ = GlobalAssets.Instance;
        Asset.Preload<BannerForm>();
        Asset.Preload<QuestForm>();
        Asset.Preload<ChapterForm>();
        Asset.Preload<StageForm>();
        Asset.Preload<CvForm>();
        Menu.PrepareParts();
    }

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new NormalQuestParameter();
        QuestHelper.AddLastStageIfPresence(GameData.Instance.Chapters.GetNormalWorlds().LastOrDefault());
        base.OnWillAppear(ref parameter, completion);
    }

    /// <summary>Unlocks new quests first, because their world pictures must be requested too.</summary>
    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        FlipbookReference.DrRezo.AddAssetToRequest();
        SeasonEvent.AddToRequestAtHome();
        Asset.AddAllToRequest<BannerForm>(Asset.DependencyMode.WithChild);
        GameData.Instance.Quests.AddStartingChaptersInNewQuest(() =>
        {
            GameData.Instance.Chapters.AddWorldImageToRequest();
            base.OnRequestAssets(parameter, completion);
        });
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        var home = GetRootObject<Homes.Home>();
        home?.LoginChain.Continue();
        home?.SetBadge();
        base.OnWillCloseOverlappedPopup(completion);
    }

    protected override void OnUncovered()
    {
        base.OnUncovered();
        GetRootObject<Homes.Home>()?.SetBadge();
    }
}
