namespace Orvane.Scenarios;

/// <summary>The tutorial played at the first start.</summary>
public sealed class Tutorial : ScenarioForm
{
    public const int Id = Consts.TutorialScenarioId;
}
