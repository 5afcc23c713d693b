using System.Numerics;

namespace Orvane;

/// <summary>
/// Adds paging to a scroll view whose content has equally sized children: after each drag the view snaps to one of them. Optional
/// buttons, dots, a number and markers follow the current page.
/// </summary>
[Needs(typeof(ScrollView))]
public class ScrollPage : Component, IDragBegin, IDrag, IDragEnd, IWheel
{
    /// <summary>Canvas units per second. A released view keeps gliding until it is slower than this, then snaps.</summary>
    public const float WillStoppingVelocity = 2000;

    /// <summary>A flick at this speed turns the page even if it was dragged less than halfway.</summary>
    private const float FlickVelocity = 400;
    private const float MinSnapSeconds = 0.3f;
    private const float MaxSnapSeconds = 1;

    private readonly Button? _pageLeft;
    private readonly Button? _pageRight;
    private readonly PageNaviPoint? _pageNaviPoint;
    private readonly PageNaviNumber? _pageNaviNumber;
    private readonly Paginate[]? _paginates;
    private readonly bool _manualRectSize;

    private readonly List<Vector2> _children = [];
    private readonly WheelSteps _wheel = new();
    private ScrollView? _scrollRect;
    private Vector2 _childRect;
    private Vector2 _startedPosition;
    private ScrollMovement _movementType;
    private float _pageDistance;
    private float _scrollDistance;
    private int _pageSize = -1;
    private int _page;
    private int _firstPage;
    private GameObject? _leftPlace;
    private GameObject? _rightPlace;
    private bool _inertia;
    private bool _slipping;
    private bool _isInitialized;
    private bool _locked;

    /// <summary>Raised when the current page changes. The view may still be moving.</summary>
    public Signal onWillChangePage { get; } = new();

    /// <summary>Raised when the view has stopped on a page.</summary>
    public Signal onChangedPage { get; } = new();

    /// <summary>The scrolled content; its children are the pages.</summary>
    public Rectangle Content
    {
        get => ScrollRect.Content!;
        set => ScrollRect.Content = value;
    }

    public ScrollView ScrollRect => _scrollRect ??= Object.Get<ScrollView>()!;
    public Button? PrevButton => _pageLeft;
    public Button? NextButton => _pageRight;
    public Vector2 StartedPosition => _startedPosition;
    public float PageDistance => _pageDistance;
    public bool IsSlipping => _slipping;

    /// <summary>The current page. Setting it scrolls there.</summary>
    public int Page
    {
        get
        {
            InitializeIfStill();
            return _page;
        }
        set => MovePage(value, immediately: false);
    }

    /// <summary>The number of active pages.</summary>
    public int PageSize => _pageSize >= 0 ? _pageSize : _pageSize = Content.Object.Children.Count(child => child.ActiveSelf);

    /// <summary>The distance from the first page to the last.</summary>
    public float ScrollDistance
    {
        get
        {
            if (_scrollDistance <= 0 && _children.Count > 0)
                _scrollDistance = Vector2.Distance(_children[0], _children[^1]);
            return _scrollDistance;
        }
    }

    /// <summary>A locked view ignores page changes.</summary>
    public bool Locked
    {
        get => _locked;
        set
        {
            _locked = value;
            _pageLeft?.IsLocked = value;
            _pageRight?.IsLocked = value;
        }
    }

    bool IWheel.TakesSidewaysWheel => !IsVertical;

    private bool IsVertical => ScrollRect.Axis == Axis.Vertical;

    /// <summary>The direction in which the content moves towards later pages.</summary>
    private Vector2 Forward => IsVertical ? Vector2.UnitY : -Vector2.UnitX;

    private Vector2 ContentPosition
    {
        get => new(Content.Object.LocalPosition.X, Content.Object.LocalPosition.Y);
        set => Content.Object.LocalPosition = new Vector3(value, Content.Object.LocalPosition.Z);
    }

    public bool IsInitialized() => _isInitialized;

    /// <summary>Call after adding or removing pages: measures them again and shows the first.</summary>
    public void Resize()
    {
        MovePage(0, immediately: true);
        Initialize();
        AppearPageButtons();
    }

    public virtual void Initialize()
    {
        _isInitialized = true;
        _pageSize = -1;
        _scrollDistance = 0;
        ScrollRect.IsEnabled = true;
        ScrollRect.TakesWheel = false;
        _children.Clear();
        Content.LayOut();

        var pages = Content.Object.Children;
        if (PageSize > 0 && pages[0].Rectangle is { } first)
        {
            if (_childRect == Vector2.Zero)
                _childRect = first.Size;
            var spacing = Content.Object.Get<LineLayout>()?.Spacing ?? 0;
            var length = IsVertical ? _childRect.Y : _childRect.X;
            if (!_manualRectSize)
            {
                var whole = length * PageSize + spacing * (PageSize - 1);
                Content.Size = IsVertical ? Content.Size with { Y = whole } : Content.Size with { X = whole };
                Content.LayOut();
            }
            var start = new Vector2(pages[0].LocalPosition.X, pages[0].LocalPosition.Y);
            for (var i = 0; i < pages.Count; i++)
            {
                var place = i * length + (i - 1) * spacing;
                _children.Add(IsVertical ? start with { Y = -place } : start with { X = place });
            }
        }
        if (_pageDistance == 0 && _children.Count >= 2)
            _pageDistance = Vector2.Distance(_children[1], _children[0]);

        // The content is at the current page; derive the first page's position from that.
        _startedPosition = ContentPosition - Forward * _pageDistance * (_page - _firstPage);
        ContentPosition = GetPosition(_page);

        SetPageNaviPoint();
        ShowPage();
    }

    /// <summary>The content position that shows the current page.</summary>
    public Vector2 GetPosition() => GetPosition(_page);

    /// <summary>The content position that shows a page.</summary>
    public Vector2 GetPosition(int page) => _children.Count < 2
        ? _startedPosition
        : _startedPosition + Forward * Vector2.Distance(_children[1], _children[0]) * (page - _firstPage);

    public void MoveFirstPage(bool immediately) => MovePage(0, immediately);
    public void MoveLastPage(bool immediately) => MovePage(Math.Max(0, PageSize - 1), immediately);

    public virtual void MovePage(int page, bool immediately)
    {
        InitializeIfStill();
        var before = _page;
        if (!_locked)
            _page = PageSize < 1 ? page : Math.Clamp(page, 0, PageSize - 1);

        if (immediately)
        {
            Tween.StopAllOn(Content.Object);
            EnableScrollRect(true);
            ContentPosition = GetPosition(_page);
        }
        else
        {
            TweenPage();
        }
        if (_page != before)
            AnnouncePage();
    }

    public virtual void OnDragBegin(PointerEvent pointer)
    {
        InitializeIfStill();
        Tween.StopAllOn(Content.Object);
        _slipping = false;
        EnableScrollRect(true);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        var page = FindPage(ScrollRect.Velocity);
        if (page == _page)
            return;
        if (!_locked)
            _page = page;
        AnnouncePage();
    }

    public virtual void OnDragEnd(PointerEvent pointer) => _slipping = true;

    void IWheel.OnWheel(PointerEvent pointer)
    {
        if (_wheel.Move(pointer.WheelNotches, Time.Real) is not 0 and var step)
            MovePage(_page - step, immediately: false);
    }

    /// <summary>How far the view has moved on from a page. Negative before it.</summary>
    protected float OffsetFrom(int page) => Vector2.Dot(ContentPosition - GetPosition(page), Forward);

    protected override void OnCreated()
    {
        _firstPage = _page;
        _inertia = ScrollRect.Inertia;
        _movementType = ScrollRect.Movement;
        _pageLeft?.Press.Add(OnClickPageLeft);
        _pageRight?.Press.Add(OnClickPageRight);
        _leftPlace = CreatePlace(_pageLeft);
        _rightPlace = CreatePlace(_pageRight);
    }

    protected override void OnFirstFrame() => Call(() =>
    {
        InitializeIfStill();
        AppearPageButtons();
    }, clock: Clock.Real);

    protected override void OnLate()
    {
        var velocity = ScrollRect.Velocity;
        if (!_isInitialized || !_slipping || Math.Abs(velocity) >= WillStoppingVelocity)
            return;

        int target;
        if (OffsetFrom(PageSize - 1) > 0)
            target = PageSize - 1;
        else if (OffsetFrom(0) < 0)
            target = 0;
        else
            target = FindPage(velocity);
        MovePage(target, immediately: false);
        _slipping = false;
    }

    /// <summary>
    /// Takes the presses at a button's place. Without it, someone who pages on quickly would press what lies behind the button once it
    /// is hidden on the last page.
    /// </summary>
    private static GameObject? CreatePlace(Button? button)
    {
        if (button?.Object is not { Rectangle: { } area } covered)
            return null;
        var place = new GameObject($"{covered.Name}Place", covered.Parent) { Index = covered.Index };
        place.Add<TouchArea>();
        (place.Rectangle!.Anchor, place.Rectangle.Size) = (area.Anchor, area.Size);
        place.LocalPosition = covered.LocalPosition;
        return place;
    }

    private void OnClickPageLeft() => MovePage(_page - 1, immediately: false);
    private void OnClickPageRight() => MovePage(_page + 1, immediately: false);

    private void InitializeIfStill()
    {
        if (_isInitialized)
            return;
        Initialize();
        AppearPageButtons();
    }

    /// <summary>The nearest page, or the one after it in the direction of a flick.</summary>
    private int FindPage(float velocity)
    {
        var isForward = velocity * (Forward.X + Forward.Y) > 0;
        var (best, found) = (float.MaxValue, 0);
        for (var i = 0; i < PageSize; i++)
        {
            var page = isForward ? i : PageSize - 1 - i;
            var distance = Vector2.Distance(ContentPosition, GetPosition(page));
            if (distance >= best)
                return Math.Abs(velocity) > FlickVelocity && distance < _pageDistance ? page : found;
            (best, found) = (distance, page);
        }
        return found;
    }

    private void TweenPage()
    {
        var target = GetPosition(_page);
        var distance = Vector2.Distance(ContentPosition, target);
        var speed = Math.Abs(ScrollRect.Velocity);
        var seconds = distance == 0
            ? MinSnapSeconds
            : speed == 0 ? MaxSnapSeconds : Math.Clamp(distance / speed, MinSnapSeconds, MaxSnapSeconds);

        EnableScrollRect(false);
        Tween.Move(Content.Object, new Vector3(target, 0), seconds, Ease.OutCubic, clock: Clock.Real, end: OnFinishedMoving);
    }

    private void OnFinishedMoving()
    {
        EnableScrollRect(true);
        onChangedPage.Invoke();
    }

    /// <summary>Stops the view and switches its inertia and bounds, which are off while it snaps.</summary>
    private void EnableScrollRect(bool isEnabled)
    {
        ScrollRect.Inertia = isEnabled && _inertia;
        ScrollRect.Movement = isEnabled ? _movementType : ScrollMovement.Unrestricted;
        ScrollRect.Stop();
    }

    private void AnnouncePage()
    {
        AppearPageButtons();
        onWillChangePage.Invoke();
        ShowPage();
    }

    /// <summary>Gives the dots and the page number the current page count.</summary>
    private void SetPageNaviPoint()
    {
        _pageNaviPoint?.Create(PageSize);
        _pageNaviPoint?.SetActivePoint(PageSize);
        _pageNaviNumber?.Create(PageSize);
        _pageNaviNumber?.SetTotalPage(PageSize);
    }

    private void ShowPage()
    {
        _pageNaviPoint?.SetCurrentPoint(_page);
        _pageNaviNumber?.SetCurrentPage(_page);
        SetPaginates();
    }

    private void SetPaginates()
    {
        for (var i = 0; i < _paginates?.Length; i++)
            _paginates[i].SetCurrent(i == _page);
    }

    private void AppearPageButtons()
    {
        if (_pageLeft is not null)
            _pageLeft.Object.ActiveSelf = _page != 0;
        if (_pageRight is not null)
            _pageRight.Object.ActiveSelf = PageSize > 0 && _page + 1 != PageSize;
        if (_leftPlace is not null)
            _leftPlace.ActiveSelf = PageSize > 1;
        if (_rightPlace is not null)
            _rightPlace.ActiveSelf = PageSize > 1;
    }
}
