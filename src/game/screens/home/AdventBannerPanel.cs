using Orvane.Stages;

namespace Orvane.Homes;

/// <summary>Shows the banners of the open advent quests in turn.</summary>
public sealed class AdventBannerPanel : Component
{
    private const double Interval = 5;

    private readonly Template _contentTemplate = null!;
    private List<AdventBannerContent> _contents = [];
    private int _page;
    private double _messageUpdatedTime;

    public void Create(Action<World> onPress)
    {
        var worlds =
            from schedule in AdventScheduleHelper.CurrentAll()
            from world in GameData.Instance.Chapters.GetWorlds(QuestType.Advent)
            where world.Quest!.id == schedule.QuestId
            select world;
        _contents = ListHelper.Fill(
            Object, _contentTemplate, worlds, (AdventBannerContent content, World world) => content.Set(world, onPress),
            name: world => $"Advent{world.id}");
        foreach (var (index, content) in _contents.Index())
            content.Object.ActiveSelf = index == 0;
        (_page, _messageUpdatedTime) = (0, Time.Real);
    }

    protected override void OnFrame()
    {
        if (_contents.Count < 2 || Time.Real < _messageUpdatedTime + Interval)
            return;
        _messageUpdatedTime = Time.Real;
        MovePage();
    }

    private void MovePage()
    {
        _contents[_page].FeedOut();
        _page = (_page + 1) % _contents.Count;
        _contents[_page].FeedIn();
    }
}
