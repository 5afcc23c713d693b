using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// Says how fast the battle's time passes. Everybody may ask for a slower one for a while; all that is asked for is multiplied. A pause
/// stands above it. With the battle the usual time comes back.
/// </summary>
public sealed class TimeScaleManager : Component
{
    private static readonly LiveInstance<TimeScaleManager> Live = new();

    /// <summary>How fast time passes when nobody asks for anything else.</summary>
    public float initialTime = 1;

    private readonly float _hitStopDuration = 0.1f;
    private readonly Dictionary<string, Request> _requests = [];
    private bool _isPause;
    private double _originalTime;

    public static TimeScaleManager? Instance => Live.Value;

    /// <param name="duration">Seconds of real time.</param>
    /// <returns>The id by which the request can be taken back.</returns>
    public string AddRequest(float timeScale, float duration)
    {
        var id = Guid.NewGuid().ToString();
        _requests[id] = new Request(Time.Real + duration, timeScale);
        return id;
    }

    public void RemoveRequest(string id) => _requests.Remove(id);

    /// <summary>Stops time for a moment in every player's game.</summary>
    public void HitStop() => NetplayMessageManager.Instance.ServePropertyTo(Audience.All, 6);

    public void OnHitStop() => AddRequest(0, _hitStopDuration);

    public void Pause()
    {
        _originalTime = Time.Scale;
        Time.Scale = 0;
        _isPause = true;
    }

    public void Resume()
    {
        Time.Scale = _originalTime;
        _isPause = false;
    }

    public void Reset()
    {
        _requests.Clear();
        Time.Scale = initialTime;
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        NetplayMessageManager.Instance.SetReceivedEvent(6, Object, _ => OnHitStop());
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

    /// <summary>Whatever slowed the battle down last, the screens after it live in the usual time.</summary>
    protected override void OnDisabled()
    {
        initialTime = 1;
        Reset();
    }

    private sealed record Request(double WillExpireTime, float TimeScale);
}
