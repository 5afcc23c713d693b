using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Fever: a few seconds after a bomb in which cats have no cool-down and enemies stand still.</summary>
public sealed class FeverManager : Component
{
    private static readonly LiveInstance<FeverManager> Live = new();

    private readonly Text _feverLabel = null!;

    public static FeverManager? Instance => Live.Value;

    /// <summary>Whether there is a battle and it is in fever.</summary>
    public static bool IsInFever => Instance is { IsEffective: true };

    /// <summary>Whether a bomb starts a fever in this battle.</summary>
    public bool IsAvailable { get; set; } = Consts.FeverIsAvailble;

    public bool IsEffective { get; private set; }

    /// <summary>Starts a fever on every client. A running fever is not extended.</summary>
    public void Fever() => NetplayMessageManager.Instance.ServeQueueTo(Audience.All, MessageKey.Fever);

    /// <summary>A wait that counts only the physics time outside fever.</summary>
    public static Wait WaitForFixedTimeSecondsExceptFeverTime(float seconds) => new WaitOutsideFever(seconds);

    protected override void OnCreated()
    {
        Live.Value = this;
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.Fever, Object, _ =>
        {
            if (!IsEffective)
                Start(Run());
        });
    }

    private IEnumerator<Wait> Run()
    {
        _feverLabel.Content = "Fever!!";
        _feverLabel.Object.ActiveSelf = IsEffective = true;
        yield return Wait.Seconds(Consts.FeverDuration, Clock.Step);
        _feverLabel.Object.ActiveSelf = IsEffective = false;
    }

    private sealed class WaitOutsideFever(float seconds) : Wait
    {
        private double _counted;
        private double _lastTime;

        protected override void Begin(Time time) => _lastTime = time.Step;

        protected override bool IsOver(Time time)
        {
            if (!IsInFever)
                _counted += time.Step - _lastTime;
            _lastTime = time.Step;
            return _counted >= seconds;
        }
    }
}
