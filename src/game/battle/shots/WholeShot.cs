namespace Orvane.Battles.Shots;

/// <summary>Reaches everybody it is meant for, wherever they are.</summary>
public sealed class WholeShot : Shot
{
    /// <summary>Seconds before it does.</summary>
    public float startHittingTime;
}
