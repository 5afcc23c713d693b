using Orvane.Assets;
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A mission of the player's. How far it is stands with the counters.</summary>
public sealed class Mission : IFormAccessible
{
    private readonly MissionContainer _form = new();

    public int Id
    {
        get => _form.Id;
        set => _form.Set(value);
    }

    public MissionForm? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public Form? BelongingForm
    {
        get => Form;
        set => Form = value as MissionForm;
    }

    public DateTime ReceivedTime { get; set; }

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("mission_id");
        ReceivedTime = data.Time("received_at");
    }
}
