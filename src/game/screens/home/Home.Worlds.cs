/*
 * Shows home's two world views, normal and event, one at a time, and opens the quest screen of a
 * pressed world. SetWorldView fills both and picks the one shown first; ShowView switches between
 * them. RefreshEvents, called periodically by the badge routine, compares the event worlds on show
 * with a fresh list and redraws on a difference. A press goes through OnPressWorld, which checks
 * that an event is still on, to OpenWorld and CreateQuestController. Quest banners enter at
 * OpenWorld directly, without that check.
 */
using Orvane.Stages;

namespace Orvane.Homes;

public sealed partial class Home
{
    private const int NormalWorld = 0;
    private const int EventWorld = 1;

    /// <summary>
    /// Indexed by NormalWorld and EventWorld, so the order of its elements matters.
    /// </summary>
    private readonly WorldViewComponent[] _worldView = null!;

    /// <summary>Index of the visible world view.</summary>
    private int _viewState;
    /// <summary>
    /// What the event view shows now, in display order; RefreshEvents compares against it.
    /// </summary>
    private List<World> _events = [];
    private DateTime _eventsShownOn;

    /// <summary>Opens the quest screen of a world, or names the world that must be cleared first.</summary>
    /// <returns>The parameter of the screen, or null if none opens.</returns>
    public static QuestParameter? OpenWorld(World world)
    {
        // Only a locked event world that names a world to clear is stopped here; other worlds go
        // on to the factory.
        if (world is WorldEventWorld { IsLocked: true, ClearWorld: { } required })
        {
            PopupHelper.PopupLockedQuest(required.displayName);
            return null;
        }
        var param = QuestParameterFactory.Create(world.Quest!.QuestType);
        if (param is not null)
            CreateQuestController(world, param);
        return param;
    }

    /// <summary>Opens the quest screen of a world.</summary>
    public static void CreateQuestController(World world, QuestParameter param)
    {
        var quest = world.Quest!;
        param.quest = quest;
        param.world = world;
        switch (quest.QuestType)
        {
            // Both types need a NormalQuestParameter, or the cast throws. The area is the last one
            // that belongs to the world, or null if there is none.
            case QuestType.Normal or QuestType.WorldEvent:
                ((NormalQuestParameter)param).Difficulty = Difficulty.Biginner;
                param.area = world.CalculateBelongingAreas().LastOrDefault();
                AreaSelectController.Create(param);
                break;
            case QuestType.Key or QuestType.Weekly:
                param.area = world.CalculateBelongingAreas().LastOrDefault();
                AreaSelectController.Create(param);
                break;
            case QuestType.Challenge:
                param.area = world.Areas.FirstOrDefault();
                ChallengeQuestController.Create(param);
                break;
            case QuestType.Running:
                Frameworks.Controller.Create<RunningQuestController>(param);
                break;
            case QuestType.Advent:
                param.Chapter = quest.StartingChapters.FirstOrDefault()?.Belonging;
                Frameworks.Controller.Create<AdventAreaSelectController>(param);
                break;
        }
    }

    /// <summary>
    /// Shows the last visited world. If that was an event world and the parameter names no world, shows the newest normal world.
    /// </summary>
    private void SetWorldView()
    {
        _worldView[NormalWorld].Show(GameData.Instance.Chapters.GetNormalWorlds(), OnPressWorldPanel);
        ShowEvents();

        var lastView = GameData.Instance.lastWorldType == QuestType.Normal ? NormalWorld : EventWorld;
        var page = _worldView[lastView].FindPage(GameData.Instance.lastWorld);
        if (lastView == EventWorld && _param.world is null)
        {
            lastView = NormalWorld;
            // Pages count from 0, so with 5 pages this is page 4, the last.
            page = _worldView[NormalWorld].scrollPage.PageSize - 1;
        }
        _worldView[lastView].scrollPage.MovePage(page, immediately: true);
        ShowView(lastView);
    }

    private void ShowEvents()
    {
        (_events, _eventsShownOn) = (FindEventWorlds(), ServerTime.Now.Date);
        _worldView[EventWorld].Show(_events, OnPressWorldPanel);
        _adventBannerPanel.Create(OnPressWorld);
    }

    /// <summary>Replaces the events if some have begun or ended since home was opened, which may be days ago.</summary>
    private void RefreshEvents()
    {
        // && binds tighter than ||: this returns if home is disturbed, or if both the day and the
        // list are unchanged. A new day alone is enough to redraw.
        if (!Controller.IsUndisturbed || _eventsShownOn == ServerTime.Now.Date && _events.SequenceEqual(FindEventWorlds()))
            return;
        // New chapters can bring new worlds, so they are added before the world pictures are
        // requested.
        GameData.Instance.Quests.AddStartingChaptersInNewQuest(() =>
        {
            GameData.Instance.Chapters.AddWorldImageToRequest();
            Asset.Request(() =>
            {
                // Home may be gone by the time the assets arrive.
                if (this.IsAlive())
                    ShowEvents();
            });
        });
    }

    /// <summary>Limited-time worlds come first, newest first, followed by the permanent ones.</summary>
    private static List<World> FindEventWorlds()
    {
        var worlds = new List<World>();
        foreach (var world in GameData.Instance.Chapters.GetEventWorlds())
        {
            switch (world.Quest!.QuestType)
            {
                // An Advent or Weekly world outside its schedule is left out. One within it
                // matches a case below, which for Weekly is the default.
                case QuestType.Advent when !AdventScheduleHelper.isEnabled(world.Quest.id):
                case QuestType.Weekly when !world.InDuration(ServerTime.Now):
                    break;
                case QuestType.Advent or QuestType.WorldEvent or QuestType.Challenge or QuestType.Running:
                    // Inserting at the front reverses the source order: Advent A, Weekly W,
                    // Running B become B, A, W. Newest first therefore relies on GetEventWorlds
                    // giving the oldest first.
                    worlds.Insert(0, world);
                    break;
                default:
                    worlds.Add(world);
                    break;
            }
        }
        return worlds;
    }

    private void ShowView(int view)
    {
        _viewState = view;
        for (var i = 0; i < _worldView.Length; i++)
            _worldView[i].Object.ActiveSelf = i == view;
    }

    private void OnPressQuestChangeButton()
    {
        PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
        ShowView(_viewState == NormalWorld ? EventWorld : NormalWorld);
    }

    private void OnPressWorldPanel(WorldPanel panel) => OnPressWorld(panel.Form);

    private void OnPressWorld(World world)
    {
        // The panels can be older than the schedule, so an event is looked up afresh. If OpenWorld
        // gives null, the old parameter stays.
        if (world.Quest!.QuestType == QuestType.Normal || FindEventWorlds().Contains(world))
            _param = OpenWorld(world) ?? _param;
        else
            DialogHelper.CreateDialog("イベント", "このイベントは終わりました");
    }
}
