namespace Orvane;

/// <summary>The optional parameter of the popup that changes ships.</summary>
public sealed class ShipChangeParameter : ControllerParameter
{
    /// <summary>What each ship will have in the battle. Without it the popup shows what their equipment alone gives.</summary>
    public Func<Ship, DefenseLineStatus>? forecast;
}
