using System.Numerics;

namespace Orvane.Labs;

/// <summary>A ship in the lab's carousel. It shrinks and fades with its distance from the centre, and floats only there.</summary>
public sealed class ShipPanel : Component
{
    // Per world unit of distance.
    private const float Shrink = 0.13f;
    private const float Fade = 0.19f;

    /// <summary>Rounding leaves a resting panel slightly off the centre.</summary>
    private const float CentreTolerance = 0.001f;

    private readonly ShipAnimation _shipAnimation = null!;

    private GameObject _viewport = null!;

    public void Set(Ship ship, GameObject viewport)
    {
        _viewport = viewport;
        _shipAnimation.CreateFlipbook(ship.Form!);
    }

    protected override void OnLate()
    {
        var distance = Math.Abs(Object.Position.X - _viewport.Position.X);
        Object.LocalScale = new Vector3(Math.Clamp(1 - Shrink * distance, 0, 1));
        _shipAnimation.SetOpacity(Math.Max(0, 1 - Fade * distance));
        _shipAnimation.IsPlaying = distance < CentreTolerance;
    }

    private void OnPressDragArea() => RootObject.GetInstance<LabTop>()?.OnPressShipSelectBtn();
}
