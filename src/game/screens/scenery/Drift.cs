namespace Orvane;

/// <summary>Moves a cloud across the screen and wraps it around.</summary>
[Needs(typeof(Rectangle))]
public sealed class Drift : Component
{
    /// <summary>Canvas units per second; negative moves left.</summary>
    private readonly float _speed = 6;

    protected override void OnFrame()
    {
        var place = Object.LocalPosition;
        var reach = (Screen.Width + Object.Rectangle!.Width * Object.LocalScale.X) / 2;
        var x = place.X + _speed * (float)Time.GameDelta;
        Object.LocalPosition = place with { X = Math.Abs(x) > reach ? -MathF.CopySign(reach, _speed) : x };
    }
}
