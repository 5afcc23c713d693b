using Orvane.Battles;
using Orvane.Commons;
using Tessel;

namespace Orvane.Desktop;

/// <summary>Detects a hang: the game makes no progress although the monkey keeps trying and nothing disturbs it.</summary>
internal sealed class Watchdog
{
    /// <summary>Seconds without progress after which faults and kills must stop, because they would hide a hang.</summary>
    private const double Patience = 15;

    /// <summary>The longest wait without input is for three lost replies to a download.</summary>
    private const double LongestWithoutInput = 130;
    private const double LongestInFront = 300;

    /// <summary>Longer, because a screen's popups take time too. It catches a screen that still opens popups but cannot be left.</summary>
    private const double LongestOnScreen = 900;

    private readonly Unchanged _front = new();
    private readonly Unchanged _screen = new();
    private double _withoutInput;

    /// <summary>How long the same screen or popup has been in front.</summary>
    public double SecondsStuck => _front.Seconds;

    public bool IsSuspicious => IsInputOverdue || _front.Seconds > 2 * Patience || _screen.Seconds > 10 * Patience;

    /// <summary>While true, the back key must not be used: it could leave a screen that has left the input off.</summary>
    public bool IsInputOverdue => _withoutInput > Patience / 5;

    /// <summary>Call once per frame.</summary>
    public void Check(Engine.Game game)
    {
        var wave = Battle.HasInstance ? Battle.Instance.WaveManager?.WaveIndex : null;
        var step = (ScenarioPlayer.Instance?.ActionId, StoryPlayer.Instance?.ActionId, wave);
        _front.Update((Move.Front, step));
        _screen.Update((PrefabControllerActivator.SharedInstance.CurrentRootController, step));
        // The tutorial and the stories turn the input off and read the touches themselves.
        var takesInput = game.Events.IsOn && (!LoadingPopupController.Exists || ScenarioPlayer.IsDialogOpen)
            || ScenarioPlayer.HasInstance || StoryPlayer.Instance is { IsFinished: false };
        _withoutInput = takesInput ? 0 : _withoutInput + Tour.FrameLength;

        if (_withoutInput > LongestWithoutInput)
            throw new TourException($"{Move.FrontName} has been without input for {LongestWithoutInput} s.");
        if (_front.Seconds > LongestInFront || _screen.Seconds > LongestOnScreen)
            throw new TourException($"Nothing leads away from {Move.FrontName}.");
        if (game.Time.Scale != 1 && !Battle.HasInstance)
            throw new TourException($"The time scale is {game.Time.Scale} outside a battle.");
    }

    private sealed class Unchanged
    {
        private object? _value;

        public double Seconds { get; private set; }

        public void Update(object value) => (_value, Seconds) = (value, value.Equals(_value) ? Seconds + Tour.FrameLength : 0);
    }
}
