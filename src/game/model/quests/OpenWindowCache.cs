namespace Orvane;

/// <summary>The open windows of an array by key. The table is rebuilt when a window starts or ends, or the array is replaced.</summary>
internal sealed class OpenWindowCache<TKey, TWindow>(Func<TWindow, TKey> keyOf)
    where TKey : notnull
    where TWindow : TimeWindow
{
    private readonly Dictionary<TKey, TWindow> _open = [];
    private TWindow[]? _source;
    private DateTime _builtAt;
    private DateTime _willClearTime;

    /// <summary>Of several open windows with the same key, the table holds the last.</summary>
    public IReadOnlyDictionary<TKey, TWindow> Get(TWindow[] windows)
    {
        var now = ServerTime.Now;
        if (windows == _source && _builtAt <= now && now <= _willClearTime)
            return _open;

        (_source, _builtAt, _willClearTime) = (windows, now, DateTime.MaxValue);
        _open.Clear();
        foreach (var window in windows)
        {
            _willClearTime = window.GetNearInDuration(_willClearTime);
            if (window.Enabled)
                _open[keyOf(window)] = window;
        }
        return _open;
    }
}
