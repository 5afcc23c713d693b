using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The sheet on which an interface is laid out: 640 x 1136 units, origin in the middle, filling the view of a camera that sees
/// <see cref="ViewHeight"/> world units.
/// </summary>
[Needs(typeof(Rectangle))]
public sealed class Canvas : Component
{
    private float _viewHeight;

    public float ViewHeight
    {
        get => _viewHeight;
        set
        {
            _viewHeight = value;
            Object.LocalScale = new Vector3(value / Screen.Height);
        }
    }

    internal override void OnAttached()
    {
        Object.Rectangle!.Size = new Vector2(Screen.Width, Screen.Height);
        ViewHeight = 10;
    }
}
