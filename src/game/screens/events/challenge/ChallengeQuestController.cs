using Orvane.Assets;
using Orvane.ChallengeQuests;
using Orvane.Stages;

namespace Orvane;

/// <summary>The screen of the challenge quest. Takes a <see cref="ChallengeQuestParameter"/> whose world is set.</summary>
public sealed class ChallengeQuestController : MenuController
{
    public static string PrefabName => "ChallengeQuest";

    protected override FooterStatus Tab => FooterStatus.Home;

    /// <summary>Opens the screen. If the world's first story is unread, it plays first and the callbacks are dropped.</summary>
    public static void Create(ControllerParameter? parameter, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        if (!StoryController.TryPlayFirstStory((parameter as ChallengeQuestParameter)?.world, () => Create(parameter)))
            Create<ChallengeQuestController>(parameter, completed, failed);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var quest = (QuestParameter)parameter!;
        var area = (ChallengeArea)(quest.Area ??= quest.world!.CalculateBelongingAreas()[0]);
        quest.Chapter ??= area.CalculateBelongingChapters()[0];
        area.AddToRequest();
        Form.AddToRequest<ChapterForm>(area.Chapters.Select(chapter => chapter.id), Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey() => GetRootObject<ChallengeQuest>()!.OnPressBackButton();
}
