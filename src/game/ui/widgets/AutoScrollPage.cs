namespace Orvane;

/// <summary>A paged view that advances on a timer, except while it is dragged.</summary>
public sealed class AutoScrollPage : ScrollPage
{
    private readonly float _interval;

    private double _started;
    private int _length;
    private bool _onDrag;
    private bool _needReset;

    /// <summary>Restarts the current page's timer.</summary>
    public void ResetTime() => _started = _interval * Page;

    public override void Initialize()
    {
        base.Initialize();
        _length = PageSize;
        _started = _interval * Page;
    }

    public override void MovePage(int page, bool immediately)
    {
        base.MovePage(page, immediately);
        ResetTime();
    }

    public override void OnDragBegin(PointerEvent pointer)
    {
        base.OnDragBegin(pointer);
        _onDrag = _needReset = true;
    }

    public override void OnDrag(PointerEvent pointer)
    {
        base.OnDrag(pointer);
        _onDrag = true;
    }

    public override void OnDragEnd(PointerEvent pointer)
    {
        base.OnDragEnd(pointer);
        _onDrag = false;
    }

    protected override void OnFrame()
    {
        if (_onDrag || IsSlipping || _length < 1 || _interval <= 0)
            return;
        if (_needReset)
        {
            ResetTime();
            _needReset = false;
        }
        _started += Time.RealDelta;
        var page = (int)(_started / _interval % _length);
        if (page != Page)
            MovePage(page, immediately: false);
    }
}
