using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// Controls the time scale during a battle. Temporary requests are multiplied together, and a pause overrides them. The scale
/// returns to 1 when the battle ends.
/// </summary>
public sealed class TimeScaleManager : Component
{
    private static readonly LiveInstance<TimeScaleManager> Live = new();

    /// <summary>The time scale when there are no requests.</summary>
    public float initialTime = 1;

    private readonly float _hitStopDuration = 0.1f;
    private readonly Dictionary<string, Request> _requests = [];
    private bool _isPause;
    private double _originalTime;

    public static TimeScaleManager? Instance => Live.Value;

    /// <param name="duration">Seconds of real time.</param>
    /// <returns>The id to pass to <see cref="RemoveRequest"/>.</returns>
    public string AddRequest(float timeScale, float duration)
    {
        var id = Guid.NewGuid().ToString();
        _requests[id] = new Request(Time.Real + duration, timeScale);
        return id;
    }

    public void RemoveRequest(string id) => _requests.Remove(id);

    /// <summary>Freezes time briefly on every client.</summary>
    public void HitStop() => NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.HitStop);

    public void OnHitStop() => AddRequest(0, _hitStopDuration);

    /// <summary>Stops the time. The battle then runs at the frame rate of an idle screen.</summary>
    public void Pause()
    {
        _originalTime = Time.Scale;
        Time.Scale = 0;
        _isPause = true;
        Performance.Instance?.RestituteEnergy(Object.InParents<BattleController>());
    }

    public void Resume()
    {
        Time.Scale = _originalTime;
        _isPause = false;
        if (Object.InParents<BattleController>() is { IsLeaving: false } screen)
            Performance.Instance?.WasteEnergy(screen);
    }

    /// <summary>Drops all requests and applies <see cref="initialTime"/> at once, or at the end of a pause.</summary>
    public void Reset()
    {
        _requests.Clear();
        if (_isPause)
            _originalTime = initialTime;
        else
            Time.Scale = initialTime;
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.HitStop, Object, _ => OnHitStop());
    }

    protected override void OnFrame()
    {
        if (_isPause)
            return;
        double scale = initialTime;
        foreach (var (id, request) in _requests)
        {
            if (request.WillExpireTime < Time.Real)
                _requests.Remove(id);
            else
                scale *= request.TimeScale;
        }
        Time.Scale = scale;
    }

    /// <summary>Restores normal speed for the screens that follow the battle.</summary>
    protected override void OnDisabled()
    {
        (initialTime, _isPause) = (1, false);
        Reset();
    }

    private sealed record Request(double WillExpireTime, float TimeScale);
}
