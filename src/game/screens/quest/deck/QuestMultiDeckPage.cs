namespace Orvane;

/// <summary>A deck to bring to a room, where there are no helpers and no challenge bonuses.</summary>
public sealed class QuestMultiDeckPage : QuestDeckPage
{
    public override void Set()
    {
        base.Set();
        SetBondBonusButton(Units);
    }
}
