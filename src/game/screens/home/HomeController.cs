namespace Orvane;

/// <summary>The hub of the game: from here the player goes everywhere.</summary>
public sealed class HomeController : MenuController
{
    public static string PrefabName => "Home";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new NormalQuestParameter();
        QuestHelper.AddLastStageIfPresence(GameData.Instance.Chapters.GetNormalWorlds().LastOrDefault());
        base.OnWillAppear(ref parameter, completion);
    }

    /// <summary>Quests that have opened since the last visit come in first: their worlds stand here, too.</summary>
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
        GetRootObject<Homes.Home>()?.SetBadge();
        base.OnWillCloseOverlappedPopup(completion);
    }

    /// <summary>During the first lessons there is no way back.</summary>
    public override void OnBackKey()
    {
        if (GameData.Instance.Player.IsTutorialFinished)
            base.OnBackKey();
    }
}
