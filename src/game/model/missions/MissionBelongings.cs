using Orvane.Nets;

namespace Orvane.Belongings;

public sealed class MissionBelongings : FormBelongings<MissionForm, Mission>
{
    /// <summary>Adds or updates the missions in the server's list and keeps all others.</summary>
    public void Set(IEnumerable<Dictionary<string, object?>> missions)
    {
        foreach (var data in missions)
            Add(data.Int("mission_id")).Parse(data);
    }
}
