namespace Orvane;

/// <summary>
/// The view of a screen or popup. It holds the widgets, which the template assigns to its fields, and the sprites and templates that
/// only this screen needs (<c>&lt;Asset name="RowPrefab" templates="home/Row"/&gt;</c> in the template). While the screen is open,
/// <see cref="GetInstance{T}"/> finds the view by type.
/// </summary>
public abstract class RootObject : Component
{
    /// <summary>The live views, oldest first. A type occurs twice when a popup opens over another of the same type.</summary>
    private static readonly Local<List<RootObject>> Instances = new(() => []);

    private readonly UIAssets _assets = new();

    public Frameworks.Controller Controller { get; set; } = null!;

    /// <summary>True from the frame in which <see cref="Appear"/> ran.</summary>
    public bool IsAppeared { get; internal set; }

    /// <summary>Returns the oldest live view of exactly this type, or null.</summary>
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
    /// Fills the widgets before the screen is visible. Overrides call this base method last. The status passed to the completion
    /// decides whether the screen opens.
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

    /// <summary>Called one frame after the screen appears.</summary>
    public virtual void Appear() { }

    /// <summary>Called on teardown. Release here what <see cref="Appear"/> acquired.</summary>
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
