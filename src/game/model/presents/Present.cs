using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>An entry in the present box.</summary>
public sealed class Present : IParameterable
{
    /// <summary>The id assigned by the server.</summary>
    public string presentId = "";
    public int formId;
    public ResourceType formType;
    public int amount;
    public string description = "";
    public DateTime createdTime = ServerTime.Now;

    /// <summary>When the present expires.</summary>
    public DateTime AliveTime => createdTime.AddDays(Consts.PresentAliveDays);

    public Dictionary<string, object> CreateParameter() => new()
    {
        ["form_id"] = formId,
        ["form_type_id"] = (int)formType,
        ["description"] = description,
        ["amount"] = amount,
    };

    public void Parse(Dictionary<string, object?> data)
    {
        presentId = data.Text("present_id");
        formType = (ResourceType)data.Int("form_type_id");
        formId = data.Int("form_id");
        description = data.Text("description");
        amount = data.Int("amount");
        createdTime = data.Time("created_at");
    }
}
