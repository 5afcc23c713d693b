using System.Numerics;

namespace Orvane.ScenarioActions;

/// <summary>
/// Switches the interface off, points at an area with a paw and waits for a touch that is released inside it. The action then does
/// what the control under the area would do, also after a time-out.
/// </summary>
public abstract class WaitingTap : ScenarioActionForm
{
    private const int MaxAttempts = 6;

    /// <summary>A corner of the area, in the units of <see cref="Highlight"/>.</summary>
    public readonly Vector2 leftTop;

    public readonly Vector2 rightBottom;

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var player = ScenarioPlayer.Instance!;
        player.IsInputOff = true;
        for (var attempt = 1; PrepareCollider() is null; attempt++)
        {
            yield return Wait.Seconds(1);
            if (attempt < MaxAttempts)
                continue;
            ScenarioPlayer.Abort();
            yield break;
        }
        yield return Wait.For(WaitingTapCollider());

        // The control must not act while something is in front of its screen.
        while (ScenarioPlayer.IsDialogOpen || Asset.IsLoading || LoadingPopupController.Exists)
            yield return Wait.Frame;
        player.IsInputOff = isOperationProhibited;
        OnTapCollider();
    }

    /// <summary>The area in screen points, or null while its screen is not open.</summary>
    protected virtual Box? PrepareCollider() => ToScreen(Overlay.Instance!.Camera, new Vector3(leftTop, 0), new Vector3(rightBottom, 0));

    protected virtual void OnTapCollider() { }

    protected static Box ToScreen(Camera camera, Vector3 corner, Vector3 opposite)
    {
        var (a, b) = (camera.WorldToScreen(corner), camera.WorldToScreen(opposite));
        return new Box(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    private IEnumerator<Wait> WaitingTapCollider()
    {
        var input = Game.Current.Input;
        var paw = Marker.Create("TutorialTap", Vector3.Zero);
        for (var isDown = false; !IsTimeout && PrepareCollider() is { } area;)
        {
            // The area moves while its popup opens. Near the right edge the paw comes from the left.
            paw.LocalPosition = Overlay.Instance!.Camera.ScreenToWorld(area.Center);
            paw.LocalScale = new Vector3(area.Center.X > Screen.Width * 0.6f ? -1 : 1, 1, 1);
            paw.ActiveSelf = !ScenarioPlayer.IsDialogOpen;
            yield return Wait.Frame;
            isDown |= input.WentDown && paw.ActiveSelf;
            if (!input.WentUp)
                continue;
            if (isDown && area.Contains(input.Position))
            {
                SoundFXHelper.Play("Tap");
                break;
            }
            isDown = false;
        }
        Marker.Remove(paw);
    }
}
