namespace Orvane;

/// <summary>The guide asks once how the player likes the game.</summary>
public sealed class ReviewPopupController : PopupController
{
    private const int ReviewStageId = 84;

    public static string PrefabName => "ReviewPopup";

    /// <summary>Whether the question follows this battle: the first clear of one particular stage, while its mission is open.</summary>
    public static bool canReview(BattleParameter param) =>
        MissionData.Instance.Missions.Find(MissionGroup.Review) is not null
        && param is { IsMasterClient: true, questParameter.chapter: { Type: QuestType.Normal } chapter }
        && chapter.isCompletePreviousStage()
        && chapter.Form?.ParentStage?.id == ReviewStageId;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        FlipbookReference.DrRezo.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
