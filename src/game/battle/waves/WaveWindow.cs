namespace Orvane.Battles;

/// <summary>Announces a wave. The battle's clock stands still meanwhile.</summary>
public sealed class WaveWindow : Component
{
    private readonly WaveNumAnimation _waveAnimation = null!;

    /// <summary>The number of the wave, by its place in the battle.</summary>
    private readonly Sprite[] _currentWaves = null!;

    /// <summary>The number of all waves, from 1 on.</summary>
    private readonly Sprite[] _maxWaves = null!;

    /// <summary>Called once, at the end of the next announcement.</summary>
    public Action? OnFinished { private get; set; }

    public void Show(float duration, int waveIndex, int waveCount)
    {
        _waveAnimation.waveNum.Sprite = _currentWaves.ElementAtOrDefault(waveIndex) ?? _waveAnimation.waveNum.Sprite;
        _waveAnimation.maxWaveNum.Sprite = _maxWaves.ElementAtOrDefault(waveCount - 1) ?? _waveAnimation.maxWaveNum.Sprite;
        Object.ActiveSelf = true;
        Battle.Instance.BattleTime.Pause();
        Start(Close(duration));
    }

    private IEnumerator<Wait> Close(float duration)
    {
        yield return Wait.Seconds(duration);
        Battle.Instance.BattleTime.Resume();
        var finished = OnFinished;
        OnFinished = null;
        Object.ActiveSelf = false;
        finished?.Invoke();
    }
}

/// <summary>The two numbers of the announcement.</summary>
public sealed class WaveNumAnimation : Component
{
    public readonly Picture waveNum = null!;
    public readonly Picture maxWaveNum = null!;
}
