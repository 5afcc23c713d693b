using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>A picture made of nine pieces. Collecting all of them unlocks a unit.</summary>
public sealed class SlateForm : Form
{
    [NonDependency]
    private readonly QuestContainer _quest = new();
    private readonly PartyContainer _party = new();
    private readonly SlatePieceContainers _slatePieces = new();

    /// <summary>The slate's quest, or null while it is closed. Don't cache it: it depends on the date.</summary>
    public QuestForm? Quest => _quest.IsValid() ? QuestForm.Find(_quest.Id) : null;
    public QuestType QuestType => Quest?.QuestType ?? QuestType.Others;
    public PartyForm? Party => _party.Form;
    public SlatePieceForm?[] SlatePieces => _slatePieces.Forms;
    public World? World => SlatePieces is [{ } first, ..] ? first.Area?.World : null;
}

public sealed class SlateContainer : Container<SlateForm>;

public sealed class SlateContainers : Containers<SlateContainer, SlateForm>;
