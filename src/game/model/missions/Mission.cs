using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A mission of the player's. How far it is stands with the counters.</summary>
public sealed class Mission : FormAccessible<MissionContainer, MissionForm>
{
    public DateTime ReceivedTime { get; set; }

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("mission_id");
        ReceivedTime = data.Time("received_at");
    }
}
