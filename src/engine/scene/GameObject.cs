namespace Orvane.Engine;

/// <summary>
/// A thing in the scene: a name, a place, components and children. This file holds its life and its family; its place stands in
/// GameObject.Place.cs, the search in GameObject.Search.cs.
/// </summary>
public sealed partial class GameObject : IMortal
{
    private readonly List<GameObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;

    /// <summary>Makes an empty object. Without a parent it stands at the top of the scene.</summary>
    public GameObject(string name, GameObject? parent = null)
        : this(parent?.Game ?? Game.Current, name)
    {
        SetParent(parent ?? Game.Scene.Root);
    }

    /// <summary>The root of a scene.</summary>
    internal GameObject(Game game)
    {
        Game = game;
        Name = "Scene";
        IsActive = true;
    }

    /// <summary>An object outside the scene: it stays asleep until it is given a parent.</summary>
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

    /// <summary>0 to 30; cameras see and physics touches by it.</summary>
    public int Layer { get; set; }
    public bool IsDestroyed { get; private set; }

    /// <summary>A kept object survives a reload of the scene. Only what stands at the top can be kept.</summary>
    public bool IsKept { get; set; }

    /// <summary>
    /// Cameras on or below this object see what stands there and nothing else, and no other camera sees it. Every screen is such a
    /// view of its own.
    /// </summary>
    public bool IsSeenApart { get; set; }

    public GameObject? Parent { get; private set; }

    /// <summary>In drawing and layout order. Copy it before walking it when the walk may change the family.</summary>
    public IReadOnlyList<GameObject> Children => _children;
    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object's own switch. Whether it takes part in the game says <see cref="IsActive"/>.</summary>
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

    /// <summary>True when this object and all above it are switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The place among its siblings. Setting it beyond the end means the last.</summary>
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
    /// Hangs the object under another one, as the last child. It keeps its local place, unless the place in the world is asked for.
    /// </summary>
    public void SetParent(GameObject? parent, bool keepWorldPlace = false)
    {
        parent ??= Game.Scene.Root;
        if (IsDestroyed || parent.IsDestroyed || parent == Parent)
            return;

        var place = keepWorldPlace ? (Position, Rotation, Scale) : default;
        var isNew = Parent is null;
        Parent?.LetGo(this);
        Parent = parent;
        parent._children.Add(this);
        parent.Rectangle?.LayOutLater();
        MarkMoved();
        if (isNew && parent.Rectangle is { } around)
            Rectangle?.Follow(before: default, after: around.Box);
        if (keepWorldPlace)
            SetWorldPlace(place.Position, place.Rotation, place.Scale);
        RefreshActive();
    }

    /// <summary>Ends the object with all below it, at once: nothing finds it any more when this returns.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        Parent?.LetGo(this);
        End();
    }

    /// <summary>Ends the object after some time of the named clock; until then it lives and can be found.</summary>
    public void Destroy(double after, Clock clock) => Game.Scene.DestroyLater(this, after, clock);

    /// <summary>Ends all children, the last one first.</summary>
    public void DestroyChildren(Func<GameObject, bool>? except = null)
    {
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            if (i < _children.Count && except?.Invoke(_children[i]) != true)
                _children[i].Destroy();
        }
    }

    public override string ToString() => $"{Name} #{Id}{(IsDestroyed ? " (destroyed)" : "")}";

    /// <summary>Adds a component without waking it; templates do that once the whole family stands.</summary>
    internal Component Attach(Type type)
    {
        foreach (var need in NeedsAttribute.Of(type))
        {
            if (!_components.Exists(need.IsInstanceOfType))
                Add(need);
        }

        var component = (Component)Activator.CreateInstance(type)!;
        _components.Add(component);
        Keep(component, isThere: true);
        component.AttachTo(this);
        return component;
    }

    internal void Forget(Component component)
    {
        _components.Remove(component);
        Keep(component, isThere: false);
    }

    /// <summary>Notes the components that drawing asks for in every frame.</summary>
    private void Keep(Component component, bool isThere)
    {
        switch (component)
        {
            case Rectangle rectangle:
                Rectangle = isThere ? rectangle : null;
                break;
            case Camera camera:
                Camera = isThere ? camera : null;
                break;
            case Mask mask:
                Mask = isThere ? mask : null;
                break;
            case Graphic graphic when isThere:
                (Graphics ??= []).Add(graphic);
                break;
            case Graphic graphic:
                Graphics?.Remove(graphic);
                break;
        }
    }

    private void LetGo(GameObject child)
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

        // Everybody is switched before anybody is told, and everybody is created before anybody is enabled: whoever wakes up
        // finds its family complete. Parents come before children. Callbacks may switch things off again on the way.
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
