namespace Orvane.Commons;

/// <summary>Runs a tutorial.</summary>
public sealed class ScenarioPlayer : Component
{
    private static readonly LiveInstance<ScenarioPlayer> Live = new();

    /// <summary>Set while a dialog is open, to hold back the next step.</summary>
    public bool isDisable;

    public static bool HasInstance => Live.Value is not null;
    public static ScenarioPlayer? Instance => Live.Value;

    /// <summary>Resumes a tutorial from its saved step.</summary>
    public static void Play(ScenarioForm scenario) => StillToCome.ShowNotice();

    protected override void OnCreated() => Live.Value = this;
}
