namespace Orvane.Commons;

/// <summary>Leads a new player through the game, step by step.</summary>
public sealed class ScenarioPlayer : Component
{
    private static readonly LiveInstance<ScenarioPlayer> Live = new();

    /// <summary>Set while a question is open: the next step waits.</summary>
    public bool isDisable;

    public static bool HasInstance => Live.Value is not null;
    public static ScenarioPlayer? Instance => Live.Value;

    /// <summary>Goes on with a lesson where the player has left it.</summary>
    public static void Play(ScenarioForm scenario) => StillToCome.Tell();

    protected override void OnCreated() => Live.Value = this;
}
