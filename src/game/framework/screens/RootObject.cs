namespace Orvane;

/// <summary>
/// The view of a screen or popup: it holds the widgets, which its template fills in, and the pictures and templates that only this
/// screen needs (<c>&lt;Asset name="RowPrefab" templates="home/Row"/&gt;</c> in its template). While the screen lives, anybody finds
/// it by its type.
/// </summary>
public abstract class RootObject : Component
{
    /// <summary>The live views in the order in which they came. Two of one type live while a popup lies over its like.</summary>
    private static readonly Local<List<RootObject>> Instances = new(() => []);

    private readonly UIAssets _assets = new();

    public Frameworks.Controller Controller { get; internal set; } = null!;

    /// <summary>True from the frame in which <see cref="Appear"/> ran.</summary>
    public bool IsAppeared { get; internal set; }

    /// <summary>The live view of exactly this type; of two the one that came first.</summary>
    public static T? GetInstance<T>()
        where T : RootObject =>
        (T?)Instances.Value.Find(static view => view.GetType() == typeof(T) && view.IsAlive());

    /// <summary>An asset of the live view of this type.</summary>
    public static TAsset? GetAsset<TRoot, TAsset>(string name)
        where TRoot : RootObject
        where TAsset : class => GetInstance<TRoot>()?.GetAsset<TAsset>(name);

    /// <inheritdoc cref="GetAsset{TRoot, TAsset}"/>
    public static TAsset[]? GetAssetArray<TRoot, TAsset>(string name)
        where TRoot : RootObject
        where TAsset : class => GetInstance<TRoot>()?.GetAssetArray<TAsset>(name);

    public T? GetAsset<T>(string name)
        where T : class => _assets.GetAsset<T>(name);

    public T[]? GetAssetArray<T>(string name)
        where T : class => _assets.GetAssetArray<T>(name);

    public T GetController<T>()
        where T : Frameworks.Controller => (T)Controller;

    /// <summary>
    /// Fills the widgets before anybody sees them. Derived views do so and call this last; the status decides whether the screen opens.
    /// </summary>
    public virtual void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        if (parameter is { cameraDepth: not ControllerParameter.dontSetCameraDepth and var depth }
            && Object.InChildren<Camera>(includeInactive: true) is { } camera)
        {
            if (Object.Parent is { } screen)
                screen.LocalPosition = screen.LocalPosition with { Z = depth * -10 };
            camera.Depth = depth;
        }
        completion(ControllerTransitionStatus.Completed);
    }

    /// <summary>One frame after the screen appeared.</summary>
    public virtual void Appear() { }

    /// <summary>The screen goes: the time to give back what <see cref="Appear"/> took.</summary>
    public virtual void Disappear() { }

    /// <summary>Closes the popup that this view belongs to.</summary>
    public void ClosePopup(bool notifyParent) => (Controller as PopupController)?.Close(notifyParent);

    internal void Initialize()
    {
        if (!Instances.Value.Contains(this))
            Instances.Value.Add(this);
    }

    internal void Terminate() => Instances.Value.Remove(this);

    protected override void OnDestroyed() => Terminate();
}
