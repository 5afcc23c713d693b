using System.Numerics;

namespace Orvane.Stories;

/// <summary>Base class of actors and props.</summary>
public abstract class StorySS : Component
{
    private const int DirectedPriority = 1;

    public StoryUnitController Controller => field ??= Object.Get<StoryUnitController>()!;

    public void SetLocalPosition(Vector3 point) => Object.LocalPosition = point;

    /// <summary>Plays a motion in place of the idle one. A loop completes at once, and so does a motion that cannot be played.</summary>
    public void Play(string motion, bool loop, Action? completion)
    {
        if (loop)
        {
            Controller.TryPlayMotion(motion, DirectedPriority, loop: true);
            completion?.Invoke();
        }
        else
        {
            Controller.TryPlayMotion(motion, DirectedPriority, completion);
        }
    }
}
