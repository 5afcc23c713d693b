using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>The base of what the player has of a record: it holds the record by its id.</summary>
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

    /// <summary>None when the game no longer knows the record.</summary>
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
