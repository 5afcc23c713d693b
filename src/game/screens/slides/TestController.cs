namespace Orvane;

/// <summary>Shows an effect over and over, for looking at it in a test scene.</summary>
public sealed class TestController : Component
{
    private readonly Template? _effect;
    private readonly float _duration = 3;

    protected override void OnFirstFrame() => Start(Repeat());

    private IEnumerator<Wait> Repeat()
    {
        while (true)
        {
            var instance = _effect?.Instantiate(Object);
            yield return Wait.Seconds(_duration);
            if (instance.IsAlive())
                instance.Destroy();
        }
    }
}
