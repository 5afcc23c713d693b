namespace Orvane.Assets;

/// <summary>References to several records. Written as a list of ids in content files.</summary>
public abstract class Containers<C, F> : RootContainers
    where C : Container<F>, new()
    where F : Form
{
    protected C[] containers = [];

    [NotSaved]
    private List<int>? _ids;

    [NotSaved]
    private F?[]? _forms;

    public int Count => containers.Length;

    public IReadOnlyList<int> Ids => _ids ??= [.. containers.Select(container => container.Id)];

    /// <summary>The records in order, with null for each missing one.</summary>
    public F?[] Forms
    {
        get
        {
            _forms ??= new F?[containers.Length];
            for (var i = 0; i < _forms.Length; i++)
            {
                if (Form.IsNull(_forms[i]))
                    _forms[i] = containers[i].Form;
            }
            return _forms;
        }
    }

    /// <summary>The records in order, without the missing ones.</summary>
    public F[] Existing => Forms is var forms && Array.IndexOf(forms, null) < 0 ? (forms as F[])! : [.. forms.OfType<F>()];

    public override RootContainer[] ToArray() => containers;

    public List<C> CreateContainersList() => [.. containers];

    public void Add(int id)
    {
        if (!Form.IsValidId(id))
            return;
        var container = new C();
        container.Set(id);
        Append(container);
    }

    public void Add(F? form)
    {
        if (form is null || !Form.IsValidId(form.id))
            return;
        var container = new C();
        container.Set(form);
        Append(container);
    }

    /// <summary>Adds the record unless it is there already.</summary>
    public void Union(F? form)
    {
        if (form is null || !Form.IsValidId(form.id))
            return;
        if (!containers.Any(container => container.Id == form.id))
            Add(form);
        DropCaches();
    }

    /// <summary>Adds the records that the list did not contain before the call. Duplicates within the argument are all added.</summary>
    public void Union(IEnumerable<F?> forms)
    {
        var before = containers;
        foreach (var form in forms)
        {
            if (form is not null && !before.Any(container => container.Id == form.id))
                Add(form);
        }
        DropCaches();
    }

    public void Clear()
    {
        containers = [];
        DropCaches();
    }

    private void Append(C container)
    {
        containers = [.. containers, container];
        DropCaches();
    }

    private void DropCaches()
    {
        _ids = null;
        _forms = null;
    }
}
