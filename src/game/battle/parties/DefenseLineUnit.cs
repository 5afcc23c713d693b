namespace Orvane.Battles;

/// <summary>The players' ship. When it falls the battle is lost.</summary>
public abstract class DefenseLineUnit : PartyUnit
{
    private static readonly LiveInstance<DefenseLineUnit> Live = new();

    /// <summary>The ship of the running battle.</summary>
    public static DefenseLineUnit? Instance
    {
        get => Live.Value;
        set => Live.Value = value;
    }

    public static bool IsReady => Instance is { Status: not null };

    public new DefenseLineStatus? Status => base.Status as DefenseLineStatus;
    public override bool IsDefenseLine => true;
}
