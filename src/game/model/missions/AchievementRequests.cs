using Orvane.Nets;

namespace Orvane.NormalAchievements
{
    public sealed class AddRequest(MissionGroup group, int value) : Request
    {
        public override string Path => "/normal_achievements/add.mpac";
        public override Method Method => Method.Post;
        public override Dictionary<string, object> CreateParameters() => new() { ["mission_group"] = (int)group, ["value"] = value };
    }

    public sealed class FindRequest : Request<FindResponse>
    {
        public override string Path => "/normal_achievements/find.mpac";
    }

    public sealed class FindResponse : Response
    {
        public Dictionary<MissionGroup, int> Achievements { get; private set; } = [];

        public override void Parse(Dictionary<string, object?> reply) =>
            Achievements =
                reply.MapsIfAny("achievements").ToDictionary(data => (MissionGroup)data.Int("mission_group"), data => data.Int("value"));
    }
}

namespace Orvane.DailyAchievements
{
    public sealed class AddRequest(MissionGroup group, int day, int value) : Request
    {
        public override string Path => "/daily_achievements/add.mpac";
        public override Method Method => Method.Post;
        public override Dictionary<string, object> CreateParameters() =>
            new() { ["mission_group"] = (int)group, ["day"] = day, ["value"] = value };
    }

    public sealed class FindRequest : Request<FindResponse>
    {
        public override string Path => "/daily_achievements/find.mpac";
    }

    public sealed class FindResponse : Response
    {
        /// <summary>Keyed by the day in the daily-mission cycle.</summary>
        public Dictionary<int, Dictionary<MissionGroup, int>> Achievements { get; private set; } = [];

        public override void Parse(Dictionary<string, object?> reply) =>
            Achievements = reply.MapsIfAny("achievements").GroupBy(data => data.Int("day")).ToDictionary(
                day => day.Key,
                day => day.ToDictionary(data => (MissionGroup)data.Int("mission_group"), data => data.Int("value")));
    }
}
