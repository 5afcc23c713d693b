using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>Base class for player-owned state that refers to a record by id.</summary>
public abstract class FormAccessible<C, F> : IFormAccessible
    where C : Container<F>, new()
    where F : Form
{
    private readonly C _form = new();

    public int Id
    {
        get => _form.Id;
        set => _form.Set(value);
    }

    /// <summary>Null if the record no longer exists.</summary>
    public F? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public Form? BelongingForm
    {
        get => Form;
        set => Form = value as F;
    }
}
