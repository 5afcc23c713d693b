using Orvane.Stages;

namespace Orvane;

/// <summary>Lists the cats that earn extra points. A scenario can open it without a parameter.</summary>
public sealed class ChallengeBonusUnitController : ChallengePopupController
{
    private const int DefaultQuestId = 13;

    public static string PrefabName => "ChallengeBonusUnit";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new ChallengeQuestParameter { Area = ((World)Asset.Load<QuestForm>(DefaultQuestId)!.Stages[0]).Areas[0] };
        base.OnWillAppear(ref parameter, completion);
    }
}
