using Orvane.Assets;
using Orvane.Belongings;

namespace Orvane;

/// <summary>A quest whose first chapters the player has been given.</summary>
public sealed class Quest : IFormAccessible
{
    private readonly QuestContainer _form = new();

    public Quest() { }

    public Quest(int id) => Id = id;

    public int Id
    {
        get => _form.Id;
        set => _form.Set(value);
    }

    public QuestForm? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public Form? BelongingForm
    {
        get => Form;
        set => Form = value as QuestForm;
    }
}
