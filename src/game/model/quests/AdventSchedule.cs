using Orvane.Nets;

namespace Orvane
{
    /// <summary>When an advent quest is open.</summary>
    public sealed class AdventSchedule : TimeWindow
    {
        public AdventSchedule() { }

        public AdventSchedule(Dictionary<string, object?> data)
            : base(data) => QuestId = data.Int("quest_id");

        public int QuestId { get; set; }
    }
}

namespace Orvane.Commons
{
    public static class AdventScheduleHelper
    {
        public static bool isEnabled(int questId) => Find(questId) is not null;

        public static AdventSchedule? Find(int questId) => Array.FindLast(CurrentAll(), schedule => schedule.QuestId == questId);

        /// <summary>The quests that are open now.</summary>
        public static AdventSchedule[] CurrentAll() => Array.FindAll(GameData.Instance.adventSchedules, schedule => schedule.Enabled);
    }
}

namespace Orvane.Advents
{
    public sealed class FindRequest : Request<FindResponse>
    {
        public override string Path => "/advents/find.mpac";
    }

    public sealed class FindResponse : Response
    {
        public AdventSchedule[] AdventSchedules { get; private set; } = [];

        public override void Parse(Dictionary<string, object?> reply) =>
            AdventSchedules = [.. reply.Maps("advents").Select(data => new AdventSchedule(data))];
    }
}
