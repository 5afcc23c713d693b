using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>An entry in the present box.</summary>
public sealed class Present : IParameterable
{
    public const int DefaultId = 0;

    /// <summary>The id assigned by the server.</summary>
    public string presentId = "";
    public int formId = DefaultId;
    public ResourceType formType;
    public int amount;
    public string description = "";
    public DateTime createdTime = ServerTime.Now;

    /// <summary>When the present expires.</summary>
    public DateTime AliveTime => ServerTime.After(createdTime, TimeSpan.FromDays(Consts.PresentAliveDays));

    /// <summary>Whether the player can hold the whole amount now.</summary>
    public bool Receivable => formType switch
    {
        ResourceType.LimitOver or ResourceType.SpecialQuestItem or ResourceType.GachaTicket or ResourceType.ApHealItem =>
            Item.Fits(Data.GetItemCount((ItemType)formType, formId), amount),
        ResourceType.EvolutiveItem => Data.ReceivableEvolutiveItem(formId, amount),
        ResourceType.CustomizeItem => Data.ReceivableCustomizeItem(formId, amount),
        ResourceType.NormalCoin => Data.Player.ReceivableNormalCoin(amount),
        ResourceType.PricedCoin => Data.Player.ReceivablePricedCoin(amount),
        ResourceType.DuvereCoin => Data.Player.ReceivableDuvereCoin(amount),
        ResourceType.Medal => Data.Player.ReceivableMedal(amount),
        ResourceType.Party or ResourceType.Ship => true,
        _ => false,
    };

    private static GameData Data => GameData.Instance;

    public Content GetContent() => ContentManager.GetContent(formType, formId, amount);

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

    /// <summary>Adds the present to the player's local data.</summary>
    internal void Apply()
    {
        switch (formType)
        {
            case ResourceType.LimitOver or ResourceType.SpecialQuestItem or ResourceType.GachaTicket or ResourceType.ApHealItem:
                Data.AddItemCount((ItemType)formType, formId, amount);
                break;
            case ResourceType.EvolutiveItem when Asset.Load<EvolutiveItemForm>(formId) is { } material:
                Data.EvolutiveItems.AddCount(material, amount);
                break;
            case ResourceType.CustomizeItem when Asset.Load<CustomizeItemForm>(formId) is { } part:
                Data.CustomizeItems.AddCount(part, amount);
                break;
            case ResourceType.NormalCoin:
                Data.Player.AddNormalCoin(amount);
                break;
            case ResourceType.PricedCoin:
                Data.Player.AddPricedCoin(amount);
                break;
            case ResourceType.DuvereCoin:
                Data.Player.AddDuvereCoin(amount);
                break;
            case ResourceType.Medal:
                Data.Player.AddMedal(amount);
                break;
            case ResourceType.Party when Asset.Load<PartyForm>(formId) is { } unit:
                for (var i = 0; i < amount; i++)
                    Data.Parties.Add(unit, partyLog: 0);
                break;
            case ResourceType.Ship when !Data.Ships.Contains(formId):
                Data.Ships.Add(formId);
                break;
        }
    }
}
