using Orvane.Assets;

namespace Orvane.Packing.Checks;

/// <summary>Records that the game picks or caps by their count must have consecutive ids starting at 1.</summary>
internal sealed class SequenceRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        Check<TipsForm>(records);
        Check<RankForm>(records);
    }

    private static void Check<F>(RecordCheck records)
        where F : Form
    {
        if (records.Of<F>().Index().FirstOrDefault(record => record.Item.id != record.Index + 1) is { Item: { } gap } at)
            records.Fault(gap, $"id: There is no {at.Index + 1}, and the ids must have no gap.");
    }
}
