namespace Orvane;

/// <summary>Reveals a text one character at a time.</summary>
public sealed class CaptionalLabel : Component
{
    private readonly Text _label = null!;
    private readonly CallBackPerInterval _timer = null!;
    private string _text = "";
    private int _shown;
    private Action? _start;
    private Action<string>? _update;
    private Action? _completed;

    public bool IsCaptioning => _text.Length > 0 && _shown < _text.Length;

    /// <summary>Sets the text without revealing it. Call <see cref="StartText"/> to begin.</summary>
    /// <param name="start">Invoked when the first character appears.</param>
    /// <param name="update">Receives the visible text on each change.</param>
    /// <param name="completed">Runs whenever the whole text is shown.</param>
    public void Initialize(string? text, Action? start, Action<string>? update, Action? completed, float interval)
    {
        (_text, _start, _update, _completed) = (text ?? "", start, update, completed);
        _shown = 0;
        _timer.Interval = interval;
        _timer.Callback = ShowNext;
        _timer.Doing = false;
        Refresh();
    }

    public void StartText() => _timer.Doing = true;

    public void showAll()
    {
        _shown = _text.Length;
        Refresh();
    }

    private void ShowNext()
    {
        _shown++;
        Refresh();
    }

    private void Refresh()
    {
        _shown = Math.Min(_shown, _text.Length);
        // Never split a surrogate pair.
        if (_shown > 0 && _shown < _text.Length && char.IsHighSurrogate(_text[_shown - 1]))
            _shown++;
        _label.Content = _text[.._shown];
        if (_shown > 0 || _text.Length == 0)
            Begin();
        _update?.Invoke(_label.Content);
        if (_shown < _text.Length)
            return;
        _timer.Doing = false;
        _completed?.Invoke();
    }

    private void Begin()
    {
        var start = _start;
        _start = null;
        start?.Invoke();
    }
}
