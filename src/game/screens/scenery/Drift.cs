namespace Orvane;

/// <summary>Lets a cloud cross the screen, over and over.</summary>
[Needs(typeof(Rectangle))]
public sealed class Drift : Component
{
    /// <summary>Canvas units a second; to the left below 0.</summary>
    private readonly float _speed = 6;

    protected override void OnFrame()
    {
        var place = Object.LocalPosition;
        var reach = (Screen.Width + Object.Rectangle!.Width * Object.LocalScale.X) / 2;
        var x = place.X + _speed * (float)Time.GameDelta;
        Object.LocalPosition = place with { X = Math.Abs(x) > reach ? -MathF.CopySign(reach, _speed) : x };
    }
}
