/*
 * Formats the ship's life into text when Set receives new values, and attaches itself to the
 * ship's gauge from OnFrame.
 */
using System.Numerics;

namespace Orvane.Battles;

/// <summary>Shows the ship's life as "current/max" on its gauge, which shakes with the field.</summary>
public sealed class DefenseLineLifeLabel : Component
{
    /// <summary>In front of the gauge.</summary>
    private const int SortingOrder = 21;

    private readonly Text _text = null!;

    /// <summary>
    /// Starting at -1 makes even a first Set(0, 0) differ and write the text.
    /// </summary>
    public int Value { get; private set; } = -1;
    public int Max { get; private set; } = -1;

    public void Show() => Object.ActiveSelf = true;
    public void Hide() => Object.ActiveSelf = false;

    public void Set(int value, int max)
    {
        if (Value == value && Max == max)
            return;
        (Value, Max) = (value, max);
        _text.Content = $"{value}/{max}";
    }

    protected override void OnFrame()
    {
        // Waits until ship and gauge exist, then attaches once; a different gauge later triggers
        // it again.
        if (DefenseLineUnit.Instance is { Controller.LifeGauge: { } gauge } && Object.Parent != gauge.Object)
        {
            Object.SetParent(gauge.Object);
            Object.LocalPosition = Vector3.Zero;
            _text.SortingOrder = SortingOrder;
        }
    }
}
