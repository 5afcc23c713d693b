using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A mission that the player has unlocked. Its progress is in <see cref="Achievement"/>.</summary>
public sealed class Mission : FormAccessible<MissionContainer, MissionForm>
{
    public DateTime ReceivedTime { get; set; }

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("mission_id");
        ReceivedTime = data.Time("received_at");
    }
}
