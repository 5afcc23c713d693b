using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>The player's state for one type of record, keyed by record id. Invalid ids are never stored.</summary>
public abstract class FormBelongings<F, T> : BaseBelongings<T>
    where F : Form
    where T : class, IFormAccessible, new()
{
    public T? Find(F form) => Find(form.id);

    public override void Add(int id, T value)
    {
        if (Form.IsValidId(id))
            base.Add(id, value);
    }

    public void Add(F form, T value) => Add(form.id, value);

    public void Add(T value) => Add(value.Id, value);

    /// <summary>Returns the existing entry, or adds a new one. For an invalid id the new entry is returned but not stored.</summary>
    public T Add(int id)
    {
        if (Find(id) is { } existing)
            return existing;
        var value = new T { Id = id };
        Add(id, value);
        return value;
    }

    public virtual T Add(F form) => Add(form.id);

    public void Add(IEnumerable<F> forms)
    {
        foreach (var form in forms)
            Add(form);
    }

    /// <summary>Replaces the contents with the list from the server.</summary>
    public virtual void Set(IEnumerable<T> values)
    {
        Clear();
        foreach (var value in values)
            Add(value);
    }

    public void Remove(T value) => Remove(value.Id);

    public void Remove(F? form)
    {
        if (form is not null)
            Remove(form.id);
    }

    public bool Contains(F form) => Contains(form.id);

    public bool ContainsAll(IEnumerable<F> forms) => forms.All(Contains);

    public void AddAssetToRequest(Asset.DependencyMode dependencyMode)
    {
        foreach (var id in _ids)
            Asset.AddToRequest(Form.GetAssetName<F>(id), dependencyMode);
    }

    public void AddAssetToRequest(Asset.DependencyMode dependencyMode, Type[] dependencyTypes)
    {
        foreach (var id in _ids)
            Asset.AddToRequest(Form.GetAssetName<F>(id), dependencyMode, dependencyTypes);
    }

    /// <summary>Removes the entries whose record no longer exists.</summary>
    public void RemoveDirty()
    {
        foreach (var id in _ids.ToArray())
        {
            if (!Asset.Contains<F>(id))
                Remove(id);
        }
    }
}
