using Orvane.Assets;
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A capsule machine that is offered to the player.</summary>
public sealed class Gacha : IFormAccessible
{
    private readonly GachaContainer _form = new();

    public int Id
    {
        get => _form.Id;
        set => _form.Set(value);
    }

    public GachaForm? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public Form? BelongingForm
    {
        get => Form;
        set => Form = value as GachaForm;
    }

    public void Parse(Dictionary<string, object?> data) => Id = data.Int("gacha_id");
}
