/*
 * Removes the result data before every play, resumed ones included, and unlocks an achievement
 * when the scenario completes.
 */
namespace Orvane.Scenarios;

/// <summary>The tutorial played at the first start.</summary>
public sealed class Tutorial : ScenarioForm
{
    public const int Id = Consts.TutorialScenarioId;

    public override IEnumerator<Wait> WillPlayRoutine(bool isFirst)
    {
        // Runs at the call itself, before the base routine waits its frame.
        ResultData.Instance.Remove();
        return base.WillPlayRoutine(isFirst);
    }

    public override void OnFinished() => GameSocialAchievement.UnlockTutorialAchievement();
}
