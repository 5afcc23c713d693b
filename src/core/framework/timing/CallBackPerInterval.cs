namespace Tessel;

/// <summary>Invokes a callback at a fixed interval, at most once per frame.</summary>
public sealed class CallBackPerInterval : Component
{
    private double _elapsed;

    public float Interval = 0.2f;
    public Action? Callback;

    /// <summary>Whether the timer is running.</summary>
    public bool Doing;
    public string Key = "";

    public void InitializeTimer() => _elapsed = 0;

    protected override void OnFrame()
    {
        if (!Doing || Callback is null)
            return;
        _elapsed += Time.GameDelta;
        // The tolerance keeps rounding errors in the summed frame times from delaying the callback by a frame.
        if (_elapsed < Interval - 1e-6)
            return;
        Callback();
        _elapsed = 0;
    }
}
