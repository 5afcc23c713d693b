using Orvane.Nets;

namespace Orvane;

/// <summary>When an advent quest is open.</summary>
public sealed class AdventSchedule : TimeWindow
{
    public AdventSchedule() { }

    public AdventSchedule(Dictionary<string, object?> data)
        : base(data) => QuestId = data.Int("quest_id");

    public int QuestId { get; set; }
}
