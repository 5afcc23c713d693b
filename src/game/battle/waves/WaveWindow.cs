namespace Orvane.Battles;

/// <summary>The banner that announces a wave. It pauses the battle clock.</summary>
public sealed class WaveWindow : Component
{
    private readonly WaveNumAnimation _waveAnimation = null!;

    /// <summary>Number sprites, indexed by wave index.</summary>
    private readonly Sprite[] _currentWaves = null!;

    /// <summary>Number sprites for the wave count, starting at 1.</summary>
    private readonly Sprite[] _maxWaves = null!;

    /// <summary>Called once, when the next banner closes.</summary>
    public Action? OnFinished { private get; set; }

    public void Show(float duration, int waveIndex, int waveCount)
    {
        _waveAnimation.waveNum.Sprite = _currentWaves.ElementAtOrDefault(waveIndex) ?? _waveAnimation.waveNum.Sprite;
        _waveAnimation.maxWaveNum.Sprite = _maxWaves.ElementAtOrDefault(waveCount - 1) ?? _waveAnimation.maxWaveNum.Sprite;
        Object.ActiveSelf = true;
        Battle.Instance.BattleTime.Pause(PauseCause.WaveBanner);
        Start(Close(duration));
    }

    private IEnumerator<Wait> Close(float duration)
    {
        yield return Wait.Seconds(duration);
        Battle.Instance.ResumeClockUnlessOver(PauseCause.WaveBanner);
        var finished = OnFinished;
        OnFinished = null;
        Object.ActiveSelf = false;
        finished?.Invoke();
    }
}

/// <summary>The two numbers on the wave banner.</summary>
public sealed class WaveNumAnimation : Component
{
    public readonly Picture waveNum = null!;
    public readonly Picture maxWaveNum = null!;
}
