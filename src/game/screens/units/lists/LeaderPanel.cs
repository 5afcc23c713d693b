namespace Orvane.LeaderChanges;

/// <summary>The component of units/leader_panel: an animated cat with its level, cost and strike type.</summary>
public sealed class LeaderPanel : Component
{
    private readonly GameObject root = null!;
    private readonly GameObject ss = null!;
    private readonly Text levelText = null!;
    private readonly Picture strikeTypeIcon = null!;
    private readonly Text costTextMesh = null!;
    private readonly GameObject placeholder = null!;

    /// <summary>Null leaves the panel empty.</summary>
    public void SetCharacter(Party? party)
    {
        root.ActiveSelf = party is not null;
        placeholder.ActiveSelf = party is null;
        if (party is null)
            return;
        PartyHelper.SetCost(costTextMesh, party);
        PartyHelper.SetLevel(levelText, party);
        PartyHelper.SetStrikeTypeSquareIcon(strikeTypeIcon, party.SpecForm);
        PartyHelper.CreateFlipbook(ss, party, showRarity: true);
    }
}
