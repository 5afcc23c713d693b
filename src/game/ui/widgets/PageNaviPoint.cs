namespace Orvane;

/// <summary>A row of dots, one per page, with the current one highlighted.</summary>
public sealed class PageNaviPoint : Component
{
    private readonly Sprite? _currentPagePoint;
    private readonly Sprite? _defaultPagePoint;

    /// <summary>Despite the name, true hides the dot when there is only one page.</summary>
    public bool displayIfSinglePage = true;

    private Picture[]? _naviPoints;
    private int _currentPage;

    public void Create(int pageTotal)
    {
        if (_naviPoints?.Length != pageTotal)
        {
            Object.DestroyChildren();
            CreatePoint(pageTotal);
        }
        if (_defaultPagePoint is not null)
            SetPoint();
        _currentPage = 0;
    }

    public void SetCurrentPoint(int currentPage)
    {
        if (_naviPoints is not { Length: > 0 } points || currentPage < 0 || currentPage >= points.Length)
            return;
        points[_currentPage].Sprite = _defaultPagePoint;
        points[currentPage].Sprite = _currentPagePoint;
        _currentPage = currentPage;
    }

    /// <summary>Shows only the first dots.</summary>
    public void SetActivePoint(int activePageTotal)
    {
        for (var i = 0; i < _naviPoints?.Length; i++)
            _naviPoints[i].Object.ActiveSelf = i < activePageTotal;
    }

    private void CreatePoint(int pageTotal)
    {
        _naviPoints = pageTotal == 1 && displayIfSinglePage
            ? null
            : [.. Enumerable.Range(0, pageTotal)
                .Select(_ => GlobalAssets.GetAsset<Template>("PageNaviPointPrefab")!.Instantiate(Object).Get<Picture>()!)];
    }

    private void SetPoint()
    {
        foreach (var point in _naviPoints ?? [])
            point.Sprite = _defaultPagePoint;
    }
}
