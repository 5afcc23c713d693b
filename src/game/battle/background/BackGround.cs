using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// The field's background: a strip of pictures that scrolls down by one picture per wave. The last picture is reserved for the
/// boss wave.
/// </summary>
public sealed class BackGround : Component
{
    private const float PanelHeight = 16;
    private const double ScrollDuration = 1;

    /// <summary>The visible picture comes first.</summary>
    private readonly WorldPicture[] _renderers = null!;

    private Sprite?[] _pictures = [];
    private bool _isBoss;

    /// <summary>The 1-based wave whose picture is visible.</summary>
    private int _currentWave;
    private bool _isFinal;
    private int _offset;

    /// <summary>True while scrolling to the next wave.</summary>
    public bool IsShowingNext { get; private set; }

    /// <param name="startWave">The 1-based first wave.</param>
    /// <param name="remainingWaveCount">The number of waves after it.</param>
    public void Initialize(ChapterForm chapter, int waveCount, int startWave, int remainingWaveCount)
    {
        _pictures = chapter.BattleBgs;
        _isBoss = chapter.IsBoss;
        _currentWave = startWave;
        IsShowingNext = _isFinal = false;
        var count = _pictures.Length;
        if (_isBoss && remainingWaveCount == 0)
        {
            foreach (var panel in _renderers)
                panel.Sprite = _pictures.LastOrDefault();
            return;
        }
        // Align the pictures so that the second to last wave gets the second to last picture.
        if (_isBoss && count > 1)
            _offset = count > waveCount ? count - waveCount : count - 1 - (waveCount - 1) % (count - 1);
        SetSprites();
    }

    /// <param name="waveIndex">The 0-based index of the next wave.</param>
    public void ShowNext(int waveIndex)
    {
        if (_currentWave == waveIndex + 1 || Tween.IsRunningOn(Object))
            return;
        Tween.Move(Object, Object.LocalPosition - new Vector3(0, PanelHeight, 0), ScrollDuration, Ease.InOutCubic, end: OnScrolled);
        _currentWave = waveIndex + 1;
        IsShowingNext = true;
    }

    /// <summary>Scrolls to the last wave.</summary>
    public void ShowFinal()
    {
        _isFinal = true;
        if (_isBoss && _pictures.Length > 0)
            _renderers[^1].Sprite = _pictures[^1];
        ShowNext(_currentWave);
    }

    private void OnScrolled()
    {
        if (!_isFinal)
        {
            SetSprites();
            Object.LocalPosition = Vector3.Zero;
        }
        IsShowingNext = false;
    }

    private void SetSprites()
    {
        var count = _pictures.Length;
        for (var i = 0; i < _renderers.Length && count > 0; i++)
            _renderers[i].Sprite = _pictures[count == 1 ? 0 : (i + _currentWave + _offset - 1) % (count - 1)];
    }
}
