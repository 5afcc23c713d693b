namespace Orvane.Engine;

public sealed partial class GameObject
{
    /// <summary>The first component of this type on this object.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    /// <summary>The first component of this type on this object or an ancestor.</summary>
    public T? InParents<T>()
        where T : class
    {
        for (var target = this; target is not null; target = target.Parent)
        {
            if (target.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The first component of this type on this object or a descendant, depth first.</summary>
    public T? InChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
        {
            if ((includeInactive || child.IsActive) && child.InChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All components of this type on this object and its descendants, depth first.</summary>
    public List<T> AllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        Collect(this);
        return found;

        void Collect(GameObject target)
        {
            foreach (var component in target._components)
            {
                if (component is T match)
                    found.Add(match);
            }
            foreach (var child in target._children)
            {
                if (includeInactive || child.IsActive)
                    Collect(child);
            }
        }
    }

    /// <summary>Whether this is the other object or one of its descendants.</summary>
    public bool IsWithin(GameObject other)
    {
        var target = this;
        while (target is not null && target != other)
            target = target.Parent;
        return target is not null;
    }

    /// <summary>Finds a child by name, or a descendant by a path such as "a/b/c".</summary>
    public GameObject? Find(string path)
    {
        var target = this;
        foreach (var name in path.Split('/'))
        {
            target = target._children.Find(child => child.Name == name);
            if (target is null)
                return null;
        }
        return target;
    }

    /// <summary>The first descendant with this name, depth first.</summary>
    public GameObject? FindDescendant(string name, bool activeOnly = false)
    {
        foreach (var child in _children)
        {
            if (activeOnly && !child.IsActive)
                continue;
            if (child.Name == name)
                return child;
            if (child.FindDescendant(name, activeOnly) is { } found)
                return found;
        }
        return null;
    }
}
