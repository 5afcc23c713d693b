namespace Orvane.Assets;

/// <summary>A reference to a record by id, where 0 means no record. Written as a number in content files.</summary>
public abstract class Container<F> : RootContainer
    where F : Form
{
    protected int _id;

    [NotSaved]
    private F? _form;

    public int Id => _id;

    /// <summary>The record, or null if it does not exist.</summary>
    public F? Form
    {
        get
        {
            if (!IsValid())
                return null;
            if (Assets.Form.IsNull(_form))
                _form = Asset.Load<F>(_id);
            return _form;
        }
        set => Set(value);
    }

    public bool IsValid() => Assets.Form.IsValidId(_id);

    public void Set(F? form)
    {
        _form = form;
        _id = form?.id ?? 0;
    }

    public void Set(int id)
    {
        _id = id;
        _form = null;
    }

    public override string GetAssetName() => IsValid() ? Assets.Form.GetAssetName<F>(_id) : "";

    public override void ClearCache() => _form = null;
}
