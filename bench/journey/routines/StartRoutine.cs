namespace Orvane.Bench;

/// <summary>Goes from the title to home: through the tutorial at the first start, and through the login bonuses every morning.</summary>
internal sealed class StartRoutine(Hand hand, Navigator navigator, Diary diary, BattleRoutine battles)
{
    /// <summary>The tutorial's action that asks for a name.</summary>
    private const int NameEntry = 146;

    public void Play()
    {
        diary.Begin("starting the game");
        hand.Step("wait TapToStart");
        hand.Step("tap TapToStart");
        if (diary.Sittings == 1)
            PlayTutorial();
        else
            hand.Step("wait HomeTab");
        hand.Look();
        navigator.GoHome();
    }

    private void PlayTutorial()
    {
        diary.Begin("tutorial");
        hand.Tap("SkipBtn", "\"OK\"");
        hand.Step($"tutorial play {NameEntry}");
        hand.Tap("NameField");
        hand.Step("type ミナト");
        hand.Tap("AgreeToggle");
        hand.Step("tap OkBtn");
        hand.Step("tutorial play");
        // The tutorial ends as the first chapter's battle begins.
        battles.Finish(MainQuest.Next!, BattlePurpose.Advance);
    }
}
