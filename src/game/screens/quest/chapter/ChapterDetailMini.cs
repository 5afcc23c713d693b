using Orvane.ChapterDetails;

namespace Orvane.ChapterDetailMinis;

public sealed class ChapterDetailMini : RootObject
{
    public const int ShowIconCount = 10;

    private readonly ChapterSummary _summary = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var chapter = ((QuestParameter)(Controller.parameter ??= NormalQuestParameter.OfFirstChapter())).Chapter!;
        _summary.Set(chapter, chapter.Form!.CalculatePickupEnemyList(), ShowIconCount);
        base.WillAppear(parameter, completion);
    }
}
