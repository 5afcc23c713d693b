using Orvane.Nets;

namespace Orvane.Belongings;

public sealed class MissionBelongings : FormBelongings<MissionForm, Mission>
{
    public override Mission Add(int id) => Find(id) ?? base.Add(id);

    /// <summary>Takes over what the server says of each mission; those that it doesn't name stay.</summary>
    public void Set(IEnumerable<Dictionary<string, object?>> missions)
    {
        foreach (var data in missions)
            Add(data.Int("mission_id")).Parse(data);
    }
}
