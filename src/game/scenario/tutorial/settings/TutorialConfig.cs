using Orvane.Assets;

namespace Orvane.Commons.ScenarioPlayers;

/// <summary>Developer settings for the tutorial. The scenario player takes its steps from the records, not from here.</summary>
public sealed class TutorialConfig : DataAsset
{
    /// <summary>Restricts the title to "tap to start", which hides the developer buttons.</summary>
    public readonly bool enabled;

    public readonly bool isUsingJumpScenario;
    public readonly int jumpScenarioId = 3;
    public readonly int firstScenarioId = 1;
    public readonly bool isUsingChangeWave;
    public readonly int waveNo = 1;

    public static bool Exists() => Game.Current.Library.Has(typeof(DataAsset), GetResourcePath());

    public static string GetResourcePath() => nameof(TutorialConfig);

    public static TutorialConfig Load() => Game.Current.Library.Find<DataAsset>(GetResourcePath()) as TutorialConfig ?? new();
}
