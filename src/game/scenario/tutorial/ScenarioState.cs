using Orvane.Battles;
using Orvane.ScenarioActions;

namespace Orvane;

/// <summary>What the actions of one play share.</summary>
internal sealed class ScenarioState
{
    private static readonly Local<ScenarioState> Shared = new(() => new ScenarioState());

    public static ScenarioState Current => Shared.Value;

    public double ExecutedTime { get; set; }
    public bool IsMovieFinished { get; set; }
    public bool TappedBeam { get; set; }
    public bool LaunchedMagic { get; set; }
    public bool FinishedStrike { get; set; }
    public bool ShowDrRezo { get; set; } = true;
    public string FaceName { get; set; } = DrParameter.DefaultFace;
    public List<GameObject> Highlights { get; } = [];
    public List<GameObject> MenuHighlights { get; } = [];

    /// <summary>The ids of the actions that have already waited for a wave.</summary>
    public HashSet<int> WaitedWaveIndexs { get; } = [];

    /// <summary>By group name, or by action id for an action without a group.</summary>
    public Dictionary<object, BattleSnapshot> Snapshots { get; } = [];

    /// <summary>Forgets the play and undoes the switches that outlive a battle.</summary>
    public static void Reset()
    {
        Shared.Clear();
        PartyUnit.UseAceShot = false;
        BattleUnitDetail.IsLocked = false;
    }
}
