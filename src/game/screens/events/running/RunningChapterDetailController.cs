using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>Shows one level of the running quest. Takes a <see cref="RunningQuestParameter"/> whose area and chapter are set.</summary>
public sealed class RunningChapterDetailController : PopupController
{
    public static string PrefabName => "RunningChapterDetail";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var area = (RunningArea)((QuestParameter)parameter!).Area!;
        Form.AddToRequest<StageForm>(area.id, Asset.DependencyMode.WithChild);
        Form.AddToRequest<ChapterForm>(area.Chapters.Select(chapter => chapter.id), Asset.DependencyMode.WithChild);
        area.AddRewardsToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
