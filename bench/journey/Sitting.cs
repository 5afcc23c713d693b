/*
 * Plays one visit to the game: start and rewards, events in the evening, then the main quest until
 * time or AP runs out, and finally a check against the server. The constructor needs a started
 * game, because it fixes the end from the game's date. The routines share one hand, navigator and
 * diary. A lost chapter leads to upgrades, and after repeated losses to training, before the next
 * attempt. Journey creates a new instance for each sitting, so the limits kept in ApRoutine start
 * afresh.
 */
namespace Orvane.Bench;

/// <summary>What the player does between starting the game and closing it.</summary>
internal sealed class Sitting
{
    /// <summary>A chapter that is lost this often in a row, despite the training in between, is a wall.</summary>
    private const int MaxLosses = 10;

    private const int EventsPerEvening = 3;

    /// <summary>No battle is begun after this time.</summary>
    private static readonly TimeSpan Length = TimeSpan.FromMinutes(20);

    private readonly Plan _plan;
    private readonly Hand _hand;
    private readonly Diary _diary;
    private readonly Navigator _navigator;
    private readonly BattleRoutine _battles;
    private readonly ApRoutine _ap;
    private readonly DateTime _end;

    public Sitting(Plan plan, Hand hand, Diary diary, Random random)
    {
        (_plan, _hand, _diary) = (plan, hand, diary);
        _navigator = new Navigator(hand);
        _battles = new BattleRoutine(plan, hand, _navigator, diary, random);
        _ap = new ApRoutine(hand, _navigator, diary);
        _end = hand.Player.Tour.Date + Length;
    }

    /// <summary>
    /// Without a last day the journey stops at the ending; with one it goes on to the harder
    /// difficulties.
    /// </summary>
    private ChapterForm? NextChapter => MainQuest.IsWon && _plan.LastDay is null ? null : MainQuest.Next;

    public void Play()
    {
        new StartRoutine(_hand, _navigator, _diary, _battles).Play();
        CollectRewards();
        if (_diary.IsEvening)
            PlayEvents();
        while (NextChapter is { } chapter && CanFight(chapter))
        {
            if (!_battles.Fight(chapter, BattlePurpose.Advance))
                RecoverFromLoss(chapter);
        }
        CollectRewards();
        CheckServer();
    }

    /// <summary>
    /// Time is tested first, because TryGet can drink milk or wait for AP.
    /// </summary>
    private bool CanFight(ChapterForm chapter) => _hand.Player.Tour.Date < _end && _ap.TryGet(chapter.ConsumeAp);

    private void CollectRewards()
    {
        var rewards = new RewardRoutine(_hand, _navigator, _diary);
        rewards.ReceiveMissions();
        rewards.ReceivePresents();
        if (!_plan.IsUnaided)
            new GachaRoutine(_hand, _navigator, _diary).DrawAll();
    }

    private void PlayEvents()
    {
        // Where is lazy, so time and AP are tested just before each battle. A chapter that fails
        // the test is not replaced by a fourth.
        foreach (var chapter in EventChoice.Choose(_diary).Take(EventsPerEvening).Where(CanFight))
            _battles.Fight(chapter, BattlePurpose.Event);
    }

    /// <summary>Spends the coins on ship and cats. After a repeated loss, first earns more in a cleared chapter.</summary>
    private void RecoverFromLoss(ChapterForm chapter)
    {
        var losses = _diary.LossesAt(chapter.id);
        if (losses >= MaxLosses)
            throw new TourException($"Chapter {chapter.id} is a wall: it was lost {losses} times in a row.");
        // The loss just recorded counts: one loss gives no training, three give up to two battles.
        // Cleared is ordered by difficulty and id, so its last chapter is the furthest.
        for (var round = 1; round < losses && MainQuest.Cleared.LastOrDefault() is { } cleared && CanFight(cleared); round++)
            _battles.Fight(cleared, BattlePurpose.Training);
        CollectRewards();
        new ShipRoutine(_hand, _navigator, _diary).Improve();
        new TeamRoutine(_hand, _navigator, _diary).Improve(chapter);
    }

    private void CheckServer()
    {
        _diary.Begin("comparing client and server");
        _navigator.GoHome();
        _hand.Step("expect synced");
        if (_hand.Player.Requests.Find(request => request.Outcome != "ok") is ({ } path, var outcome))
            throw new TourException($"The server answered {path} with: {outcome}");
        if (!MainQuest.IsWon)
            return;
        _diary.Begin($"checking that stories {string.Join(' ', MainQuest.StoryIds.Order())} have played");
        foreach (var story in MainQuest.StoryIds)
            _hand.Step($"expect server user.stories[{story}] > 0");
        // Keeps the first day when later sittings repeat the check; the expectations above must
        // pass before it is set.
        _diary.EndingDay ??= _diary.Day;
    }
}
