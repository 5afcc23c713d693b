namespace Orvane.Bench;

/// <summary>What the player does between starting the game and closing it.</summary>
internal sealed class Sitting
{
    /// <summary>No battle is begun after this time.</summary>
    private static readonly TimeSpan Length = TimeSpan.FromMinutes(30);

    /// <summary>A chapter that is lost this often in a row, despite all training, is a wall.</summary>
    private const int MaxLosses = 12;

    private const int EventsPerEvening = 3;

    private readonly Hand _hand;
    private readonly Diary _diary;
    private readonly Navigator _navigator;
    private readonly BattleRoutine _battles;
    private readonly DateTime _end;

    public Sitting(Hand hand, Diary diary, Random random)
    {
        (_hand, _diary) = (hand, diary);
        _navigator = new Navigator(hand);
        _end = hand.Player.Tour.Date + Length;
        _battles = new BattleRoutine(hand, _navigator, diary, random);
    }

    public void Play()
    {
        new StartRoutine(_hand, _navigator, _diary, _battles).Play();
        CollectRewards();
        if (_diary.IsEvening)
            PlayEvents();
        while (MainQuest.Next is { } chapter && CanFight(chapter))
        {
            if (!_battles.Fight(chapter, BattlePurpose.Advance))
                RecoverFromLoss(chapter);
        }
        CollectRewards();
        CheckBooks();
    }

    private bool CanFight(ChapterForm chapter) => _battles.TryGetAp(chapter, _end);

    private void CollectRewards()
    {
        var rewards = new RewardRoutine(_hand, _navigator, _diary);
        rewards.ReceiveMissions();
        rewards.ReceivePresents();
        new GachaRoutine(_hand, _navigator, _diary).DrawAll();
    }

    private void PlayEvents()
    {
        foreach (var chapter in EventChoice.Choose(_diary).Take(EventsPerEvening))
        {
            if (CanFight(chapter))
                _battles.Fight(chapter, BattlePurpose.Event);
        }
    }

    /// <summary>Spends the coins on the team. After a repeated loss, first earns more in the last cleared chapter.</summary>
    private void RecoverFromLoss(ChapterForm chapter)
    {
        var losses = _diary.LossesAt(chapter.id);
        if (losses >= MaxLosses)
            throw new TourException($"Chapter {chapter.id} is a wall: it was lost {losses} times in a row.");
        for (var round = 1; round < losses && MainQuest.Cleared.LastOrDefault() is { } cleared && CanFight(cleared); round++)
            _battles.Fight(cleared, BattlePurpose.Training);
        CollectRewards();
        new ShipRoutine(_hand, _navigator, _diary).Improve();
        new TeamRoutine(_hand, _navigator, _diary).Improve(chapter);
    }

    private void CheckBooks()
    {
        _diary.Begin("comparing client and server");
        _navigator.GoHome();
        _hand.Step("expect synced");
        if (_hand.Player.Requests.Find(request => request.Outcome != "ok") is ({ } path, var outcome))
            throw new TourException($"The server has {outcome}: {path}");
        if (MainQuest.Next is not null)
            return;
        for (var story = 1; story <= MainQuest.LastStory; story++)
            _hand.Step($"expect server user.stories[{story}] > 0");
        _diary.HasEnded = true;
    }
}
