namespace Orvane.Engine;

/// <summary>A node of the scene, with a name, a transform, components and children.</summary>
public sealed partial class GameObject : IDestroyable
{
    private readonly List<GameObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;

    /// <summary>Creates an empty object. Without a parent it becomes a child of the scene's root.</summary>
    public GameObject(string name, GameObject? parent = null)
        : this(parent?.Game ?? Game.Current, name)
    {
        SetParent(parent ?? Game.Scene.Root);
    }

    /// <summary>Creates the root of a scene.</summary>
    internal GameObject(Game game)
    {
        Game = game;
        Name = "Scene";
        IsActive = true;
    }

    /// <summary>Creates an object outside the scene. It stays inactive until it is given a parent.</summary>
    internal GameObject(Game game, string name)
    {
        Game = game;
        Name = name;
        Id = game.Scene.NextId();
    }

    public Game Game { get; }
    public int Id { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>0 to 30. Camera masks and collision rules filter by it.</summary>
    public int Layer { get; set; }
    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the object survives a scene reload. Applies only to children of the scene's root.</summary>
    public bool IsPersistent { get; set; }

    /// <summary>
    /// Makes this subtree a separate view: it is rendered only by the cameras inside it, and they render nothing else. Every
    /// screen is a separate view.
    /// </summary>
    public bool IsSeparateView { get; set; }

    /// <summary>Exempts this object and its descendants from <see cref="LayoutCheck"/>.</summary>
    public bool SkipsLayoutCheck { get; set; }

    public GameObject? Parent { get; private set; }

    /// <summary>In drawing and layout order. Copy the list before a loop that may add or remove children.</summary>
    public IReadOnlyList<GameObject> Children => _children;
    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object's own active flag. See <see cref="IsActive"/> for the effective state.</summary>
    public bool ActiveSelf
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf == value || IsDestroyed)
                return;
            _activeSelf = value;
            Parent?.Rectangle?.LayOutLater();
            RefreshActive();
        }
    }

    /// <summary>True if this object and all its ancestors are active.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The position among its siblings. A value past the end moves the object to the last position.</summary>
    public int Index
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent)
                return;
            parent._children.Remove(this);
            parent._children.Insert(Math.Clamp(value, 0, parent._children.Count), this);
            parent.Rectangle?.LayOutLater();
        }
    }

    public T Add<T>()
        where T : Component => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        var component = Attach(type);
        if (IsActive)
        {
            component.Create();
            component.Refresh();
        }
        return component;
    }

    public T GetOrAdd<T>()
        where T : Component => Get<T>() ?? Add<T>();

    /// <summary>
    /// Makes the object the last child of another one. It keeps its local transform unless <paramref name="keepWorldTransform"/> is
    /// set.
    /// </summary>
    public void SetParent(GameObject? parent, bool keepWorldTransform = false)
    {
        parent ??= Game.Scene.Root;
        if (IsDestroyed || parent.IsDestroyed || parent == Parent)
            return;

        var place = keepWorldTransform ? (Position, Rotation, Scale) : default;
        var isNew = Parent is null;
        Parent?.RemoveChild(this);
        Parent = parent;
        parent._children.Add(this);
        parent.Rectangle?.LayOutLater();
        MarkMoved();
        if (isNew && parent.Rectangle is { } around)
            Rectangle?.Follow(before: default, after: around.Box);
        if (keepWorldTransform)
            SetWorldTransform(place.Position, place.Rotation, place.Scale);
        RefreshActive();
    }

    /// <summary>Destroys the object and its descendants immediately.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        Parent?.RemoveChild(this);
        End();
    }

    /// <summary>Destroys the object after a delay on the given clock.</summary>
    public void Destroy(double after, Clock clock) => Game.Scene.DestroyLater(this, after, clock);

    /// <summary>Destroys all children, last to first.</summary>
    public void DestroyChildren(Func<GameObject, bool>? except = null)
    {
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            if (i < _children.Count && except?.Invoke(_children[i]) != true)
                _children[i].Destroy();
        }
    }

    public override string ToString() => $"{Name} #{Id}{(IsDestroyed ? " (destroyed)" : "")}";

    /// <summary>Adds a component without running its callbacks. A template runs them once the whole hierarchy is built.</summary>
    internal Component Attach(Type type)
    {
        foreach (var need in NeedsAttribute.Of(type))
        {
            if (!_components.Exists(need.IsInstanceOfType))
                Add(need);
        }

        var component = (Component)Activator.CreateInstance(type)!;
        _components.Add(component);
        UpdateCache(component, isAttached: true);
        component.AttachTo(this);
        return component;
    }

    internal void Detach(Component component)
    {
        _components.Remove(component);
        UpdateCache(component, isAttached: false);
    }

    /// <summary>Caches the components that the renderer reads in every frame.</summary>
    private void UpdateCache(Component component, bool isAttached)
    {
        switch (component)
        {
            case Rectangle rectangle:
                Rectangle = isAttached ? rectangle : null;
                break;
            case Camera camera:
                Camera = isAttached ? camera : null;
                break;
            case Mask mask:
                Mask = isAttached ? mask : null;
                break;
            case Graphic graphic when isAttached:
                (Graphics ??= []).Add(graphic);
                break;
            case Graphic graphic:
                Graphics?.Remove(graphic);
                break;
        }
    }

    private void RemoveChild(GameObject child)
    {
        _children.Remove(child);
        Rectangle?.LayOutLater();
    }

    private void End()
    {
        IsDestroyed = true;
        IsActive = false;
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            if (i < _children.Count)
                _children[i].End();
        }
        _children.Clear();
        foreach (var component in _components.ToArray())
            component.End();
    }

    private void RefreshActive()
    {
        var isActive = _activeSelf && Parent is { IsActive: true };
        if (isActive == IsActive)
            return;

        // All flags are set before any callback runs, and all components are created before any is enabled, so a callback sees a
        // complete hierarchy. Parents come before children. A callback may deactivate objects again.
        SwitchActive(isActive);
        if (isActive)
            CreateComponents();
        RefreshComponents();
    }

    private void SwitchActive(bool isActive)
    {
        IsActive = isActive;
        foreach (var child in _children)
        {
            if (child._activeSelf)
                child.SwitchActive(isActive);
        }
    }

    private void CreateComponents()
    {
        if (!IsActive)
            return;
        foreach (var component in _components.ToArray())
            component.Create();
        foreach (var child in _children.ToArray())
            child.CreateComponents();
    }

    private void RefreshComponents()
    {
        foreach (var component in _components.ToArray())
        {
            if (!IsActive)
                Game.Routines.StopAll(component);
            component.Refresh();
        }
        foreach (var child in _children.ToArray())
            child.RefreshComponents();
    }
}
