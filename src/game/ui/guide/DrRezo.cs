using System.Globalization;

namespace Orvane.Commons;

/// <summary>
/// The guide character: idles, plays an action at random intervals, shows a line every few seconds and speaks when tapped. Call
/// <see cref="Create"/> first, then <see cref="Play()"/> and <see cref="Talk"/>.
/// </summary>
public sealed class DrRezo : Component
{
    private const int VoiceCount = 33;
    private const double TalkPause = 5;
    private const double TalkDuration = 3;

    private readonly GameObject _flipbookRoot = null!;
    private readonly int _executeCount = 1;
    private readonly float _initialInterval = 3;
    private readonly float _minActionInterval = 3;
    private readonly float _maxActionInterval = 8;
    private readonly TalkWindow? _talkWindow;
    private string _defaultAction = "idle";
    private string _executeAction = "";
    private FlipbookAnimation? _animation;
    private Routine? _coroutine;
    private Routine? _talkCoroutine;

    /// <summary>Creates or recreates the character in its default motion.</summary>
    public void Create()
    {
        UIHelper.CreateDrRezo(_flipbookRoot, animation => _animation = animation);
        _coroutine?.Stop();
        _talkCoroutine?.Stop();
        PlayDefalt();
    }

    /// <summary>Starts playing the action at random intervals.</summary>
    public void Play()
    {
        if (_executeAction.Length == 0)
            return;
        _coroutine?.Stop();
        _coroutine = Start(ActionLoop());
    }

    /// <summary>Plays one motion and stops the periodic action.</summary>
    public void Play(FlipbookAnimation.AnimationParameter param)
    {
        _coroutine?.Stop();
        _animation?.Play(param, clearNextAnimation: true);
    }

    /// <summary>Plays the action, then the default motion.</summary>
    public void PlayOnce()
    {
        if (_defaultAction.Length > 0 && _executeAction.Length > 0)
            PlayThenIdle(_executeAction, _executeCount);
    }

    public void PlayDefalt() => _animation?.Play(_defaultAction, loop: true, FlipbookAnimation.PlayLoop);

    public void SetDefaultAction(string animationName) => _defaultAction = animationName;
    public void SetExecuteAction(string animationName) => _executeAction = animationName;

    public void Talk()
    {
        if (_talkWindow is null || !_talkWindow.HasMessages())
            return;
        _talkCoroutine?.Stop();
        _talkCoroutine = Start(TalkLoop(_talkWindow));
    }

    public void StopTalk()
    {
        _talkWindow?.Hide();
        _talkCoroutine?.Stop();
    }

    /// <summary>Makes the guide tappable.</summary>
    public void EnableButton()
    {
        Object.Get<Graphic>()?.TakesTouches = true;
        Object.Get<Button>()?.IsInteractable = true;
    }

    /// <summary>Plays a random voice clip with its motion.</summary>
    public void PlayCV()
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"basic{Game.Random.Next(1, VoiceCount + 1)}");
        SoundCVHelper.Play(name, forced: true, loop: false, delay: 0);
        _coroutine?.Stop();
        PlayThenIdle(SoundCVHelper.GetMotionName(name), times: 1);
    }

    private void PlayThenIdle(string motion, int times)
    {
        _animation?.Play(motion, loop: false, times);
        _animation?.Next(_defaultAction, loop: true);
    }

    private IEnumerator<Wait> ActionLoop()
    {
        while (true)
        {
            yield return Wait.Seconds(_initialInterval);
            var pause = float.Lerp(_minActionInterval, _maxActionInterval, Game.Random.NextSingle());
            PlayThenIdle(_executeAction, _executeCount);
            yield return Wait.Seconds(pause);
        }
    }

    private static IEnumerator<Wait> TalkLoop(TalkWindow window)
    {
        while (true)
        {
            window.Hide();
            yield return Wait.Seconds(TalkPause);
            if (window.Say())
                yield return Wait.Seconds(TalkDuration);
        }
    }
}
