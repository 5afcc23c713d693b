using Orvane.Commons.ScenarioPlayers;

namespace Orvane;

/// <summary>Reads the developer settings in <see cref="TutorialConfig"/>.</summary>
public static class Tutorial
{
    public static bool Enabled => TutorialConfig.Load().enabled;
    public static bool IsUsingJumpScenario => TutorialConfig.Load().isUsingJumpScenario;
    public static int JumpScenarioId => TutorialConfig.Load().jumpScenarioId;
    public static int FirstScenarioId => TutorialConfig.Load().firstScenarioId;
    public static bool IsUsingChangeWave => TutorialConfig.Load().isUsingChangeWave;
    public static int WaveNo => TutorialConfig.Load().waveNo;
}
