/*
 * Sets the angle each frame from absolute real time, so frame-time errors never add up.
 */
namespace Orvane.Commons;

/// <summary>Turns its object at a steady speed.</summary>
public sealed class SpinAnimation : Component
{
    public float SecondsPerTurn { get; init; } = 30;

    protected override void OnCreated() => Start(Spin());

    private IEnumerator<Wait> Spin()
    {
        while (true)
        {
            // At 30 seconds per turn, 37.5 s gives 1.25, then 0.25, then -90.
            Object.LocalAngle = (float)(Time.Real / SecondsPerTurn % 1 * -360);
            yield return Wait.Frame;
        }
    }
}
