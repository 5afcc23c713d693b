using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.LoginBonuses;

/// <summary>Today's stamp on a login sheet.</summary>
public abstract class SheetResponse : Response
{
    public override bool IsOptional => true;

    /// <summary>Null if no bonus was granted; nothing else is set then.</summary>
    public Present? Present { get; private set; }

    /// <summary>The sheet's name. The daily sheet has none.</summary>
    public string Name { get; private set; } = "";
    public LoginBonus[] SheetItems { get; private set; } = [];
    public int SheetIndex { get; private set; }

    /// <summary>The reward of the next login, or null if there is none.</summary>
    public LoginBonus? NextItem { get; private set; }

    public override void Parse(Dictionary<string, object?> reply)
    {
        if (!reply.ContainsKey("present"))
            return;
        Present = new Present();
        Present.Parse(reply.Map("present"));
        Name = reply.GetValueOrDefault("name") as string ?? "";
        SheetItems = reply.ParseValidEntries("sheet_items", entry => new LoginBonus(entry));
        SheetIndex = reply.Int("sheet_index");
        NextItem = reply.GetValueOrDefault("next_item") is Dictionary<string, object?> next ? new LoginBonus(next) : null;
    }
}
