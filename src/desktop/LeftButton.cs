using System.Numerics;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>
/// Reports the left mouse button to the game. Some window managers on X11 make two clicks of one that is released at once. To join them, a
/// release waits for the end of the frame, or of the next one if the button went down in the same frame. It is dropped if the button goes
/// down again in the same place.
/// </summary>
internal sealed class LeftButton
{
    private Vector2? _release;
    private bool _wentDown;

    public void Down(Vector2 point, Input input)
    {
        _wentDown = true;
        if (_release == point)
        {
            _release = null;
            return;
        }
        Release(input);
        input.Down(0, point);
    }

    public void Up(Vector2 point) => _release = point;

    /// <summary>Call after the events of a frame.</summary>
    public void EndFrame(Input input)
    {
        if (!_wentDown)
            Release(input);
        _wentDown = false;
    }

    /// <summary>Reports a release that still waits.</summary>
    public void Release(Input input)
    {
        if (_release is { } point)
            input.Up(0, point);
        _release = null;
    }
}
