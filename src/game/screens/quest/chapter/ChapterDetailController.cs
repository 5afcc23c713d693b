using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>Shows a chapter before the player commits to it. Takes a <see cref="QuestParameter"/> whose chapter is set.</summary>
public sealed class ChapterDetailController : PopupController
{
    public static string PrefabName => "ChapterDetail";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= NormalQuestParameter.OfFirstChapter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var quest = (QuestParameter)parameter!;
        var chapter = quest.Chapter!.Form!;
        Form.AddToRequest<ChapterForm>(chapter.id, Asset.DependencyMode.WithChild);
        ChapterReward.FindChapterReward(RewardType.EvolutiveItem, chapter).AddEvolutiveItemToRequest(Asset.DependencyMode.None);
        Asset.AddToRequest(Asset.FindAssetNames<CustomizeItemForm>(), Asset.DependencyMode.None);
        chapter.ChapterReward.AddSlatePieceToRequest(Asset.DependencyMode.All);
        (quest.Area as AdventArea)?.AddToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    /// <summary>The back key is ignored during the tutorial.</summary>
    public override void OnBackKey()
    {
        if (GameData.Instance.Player.IsTutorialFinished)
            base.OnBackKey();
    }
}
