using Orvane.Assets;
using Orvane.Nets;

namespace Orvane;

/// <summary>A gacha (capsule machine): the price of a draw and the number of units it gives.</summary>
public abstract class GachaForm : DurationForm
{
    public readonly string name = "";

    /// <summary>Shared by the single and the multi draw of one offer.</summary>
    public int setId;

    /// <summary>Sets with a larger number are listed first.</summary>
    public int orderId;
    public int cost;
    public readonly GachaType gachaType;
    public readonly GachaCountType gachaCountType;

    /// <summary>The unit label shown after the price.</summary>
    public readonly string currency = "";
    public readonly string costName = "";
    public int gachaCount;

    /// <summary>May contain $remain_hours, $remain_minutes, $remain_seconds and $remain_count.</summary>
    public readonly string message = "";
    public readonly SpriteContainer banner = new();
    public readonly GachaTicket.Type ticketType;
    public readonly RarityType selectRarity;

    /// <summary>The maximum number of draws; 0 for unlimited.</summary>
    public int limitCount;

    /// <summary>The number of draws after which the draw counter resets.</summary>
    public readonly int CeilCount;
    public readonly bool isStar3Badge;
    public readonly bool isStar4Badge;
    public readonly bool isStar5Badge;
    public bool isEnable = true;

    public virtual int Cost => cost;
    public virtual int Count => gachaCount;

    protected static GameData Data => GameData.Instance;

    /// <summary>Whether the player can afford a draw.</summary>
    public virtual bool IsExecutable() => true;

    /// <summary>Overrides the record's values with the server's, for as long as the record stays loaded.</summary>
    public void Set(Dictionary<string, object?> data)
    {
        setId = data.IntOrZero("set_id");
        orderId = data.IntOrZero("order_id");
        gachaCount = data.IntOrZero("gacha_count");
        cost = data.IntOrZero("cost");
        limitCount = data.IntOrZero("limit_count");
        isEnable = data["enabled"] is true;
    }

    /// <summary>Applies a draw that the server has made: adds the units, pays the price and saves. Call it once per draw.</summary>
    public virtual GachaResultParty[] CreateResultParty(int[] partyIds)
    {
        var results = Array.ConvertAll(partyIds, AddParty);
        RecordDraw(partyIds.Length);
        Pay();
        Data.Save();
        return results;
    }

    public static GachaResultParty AddParty(int partyId) => AddParty(new Party(partyId).Form);

    /// <summary>Gives the player a unit and describes what that changed.</summary>
    public static GachaResultParty AddParty(PartyForm form)
    {
        var isNew = Data.PartyLog.GetCount(form.BaseSpecForm!.id) == 0;
        var owned = Data.Parties.Find(form);
        var wasAtMaximum = owned is { IsMaxGradeUp: true };
        var party = Data.Parties.Add(form, partyLog: 0);
        return new GachaResultParty
        {
            Party = party,
            IsNew = isNew,
            Selled = owned is null && !isNew,
            Count = party.gradeUpCount,
            IsMaxGradeUp = wasAtMaximum,
        };
    }

    public Present OmakePresent(ResourceType type, int formId, int count) => new()
    {
        formType = type,
        formId = formId,
        amount = count,
        description = string.Format(null, GameText.Instance.presentGachaOmake, name),
    };

    /// <summary>Counts a draw for missions.</summary>
    public virtual void RecordDraw(int unitCount) { }

    /// <summary>Spends the price locally.</summary>
    protected abstract void Pay();
}

public sealed class GachaContainer : Container<GachaForm>;
