using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The root of a user interface: 640 x 1136 units, origin at the centre, scaled to fill a camera that shows <see
/// cref="ViewHeight"/> world units.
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
