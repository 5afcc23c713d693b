namespace Tessel;

/// <summary>Calls back again and again while it is switched on, once a frame at most.</summary>
public sealed class CallBackPerInterval : Component
{
    private double _elapsed;

    public float Interval = 0.2f;
    public Action? Callback;

    /// <summary>Switches the timer on.</summary>
    public bool Doing;
    public string Key = "";

    public void InitializeTimer() => _elapsed = 0;

    protected override void OnFrame()
    {
        if (!Doing || Callback is null)
            return;
        _elapsed += Time.GameDelta;
        // Sums of frame times miss round numbers by a hair; a frame too late would show.
        if (_elapsed < Interval - 1e-6)
            return;
        Callback();
        _elapsed = 0;
    }
}
