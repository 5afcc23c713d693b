namespace Orvane.Scenarios;

/// <summary>The first lesson.</summary>
public sealed class Tutorial : ScenarioForm
{
    public const int Id = Consts.TutorialScenarioId;
}
