/*
 * Runs an endless coroutine from the first frame that activates the next child every rotationTime
 * seconds.
 */
namespace Orvane.Battles;

/// <summary>Cycles through its children, showing one at a time.</summary>
public sealed class BalloonEffectManager : Component
{
    /// <summary>Seconds.</summary>
    public const float rotationTime = 2;

    private int _activeIdx;

    protected override void OnFirstFrame() => Start(Rotate());

    private IEnumerator<Wait> Rotate()
    {
        while (true)
        {
            // Read again each turn, so added or removed children are respected. Three children
            // show as 0, 1, 2, 0; with none, it just waits.
            var children = Object.Children.ToArray();
            if (_activeIdx >= children.Length)
                _activeIdx = 0;
            for (var i = 0; i < children.Length; i++)
                children[i].ActiveSelf = i == _activeIdx;
            _activeIdx++;
            yield return Wait.Seconds(rotationTime);
        }
    }
}
