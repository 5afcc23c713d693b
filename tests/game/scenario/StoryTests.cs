using System.Numerics;
using Orvane.Assets;
using Orvane.Stories;

namespace Orvane.Tests;

public sealed class StoryTests
{
    private const int Rehearsal = 99;

    private int _completions;

    private static StorySSHelper Stage => StorySSHelper.Instance;
    private static LogPanel? Panel => StoryLogHelper.Instance.CurrentLogPanel;

    [Fact]
    public void The_rehearsal_uses_every_action_kind()
    {
        using var test = TestGame.Empty();
        var kinds = typeof(StoryActionForm).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(StoryActionForm)) && !type.IsAbstract);
        Assert.Empty(kinds.Except(Asset.Load<StoryForm>(Rehearsal)!.Actions.Select(action => action.GetType())));
    }

    [Fact]
    public void A_story_never_shows_its_bare_stage()
    {
        using var test = TestGame.Downloading("twenty-units");
        test.WaitForTitle();
        test.TapToStart();
        Frameworks.Controller.Create<StoryController>(new StoryParameter { storyId = Rehearsal });
        test.RunUntil(() =>
        {
            var story = test.Game.Scene.Find<Stories.Story>();
            if (story?.Object.AllInChildren<Camera>().Any(camera => camera.IsEnabled) == true)
                Assert.Equal(1, story.Object.InChildren<FadeScreen>()?.Object.InChildren<Picture>()?.Color.A);
            return StoryPlayer.Instance?.ActionId == Rehearsal * 1000 + 5;
        });
    }

    [Fact]
    public void Under_random_taps_and_skips_a_story_always_ends_exactly_once()
    {
        using var test = StartAt.Home("twenty-units");
        for (var seed = 0; seed < 24; seed++)
        {
            var random = new Random(seed);
            var player = Open(test, seed % 2 == 0 ? Rehearsal : random.Next(1, 17));
            var (tapRate, skipFrame) = (random.Next(1, 30), seed % 3 == 0 ? random.Next(1500) : -1);
            for (var frame = 0; !player.IsFinished; frame++)
            {
                Assert.True(frame < 20_000, $"Seed {seed} is stuck at action {player.ActionId}.");
                if (frame == skipFrame)
                    test.Game.Input.KeyDown("Escape");
                if (random.Next(tapRate) == 0)
                    Click(test, random.Next(20, 620), random.Next(20, 900));
                test.Step();
            }

            // This completion leaves the screen open, so a second skip or a surviving routine would show.
            var lastAction = player.ActionId;
            test.Back();
            test.Run(2);
            Assert.Equal((seed + 1, lastAction, true), (_completions, player.ActionId, test.Game.Events.IsOn));
            Frameworks.Controller.Create<HomeController>();
            test.RunUntil(() => player.IsDestroyed && test.Game.Events.IsOn);
        }
    }

    [Fact]
    public void The_first_tap_completes_the_text_and_the_second_puts_walkers_at_their_end_points()
    {
        using var test = StartAt.Home("twenty-units");
        Open(test, Rehearsal);
        ReadUntil(test, "はけるぞ。");
        Click(test);
        test.Step();
        Assert.Equal((false, false), (Panel!.IsCaptioning, Panel.AlreadyRead));
        Assert.True(Stage.Find(2)!.IsWalking);

        Click(test);
        test.Step();
        Assert.True(Panel.AlreadyRead);
        Assert.Equal([-440, -500, 500, 240], ((int[])[1, 2, 4, 5]).Select(id => MathF.Round(Stage.Find(id)!.Object.LocalPosition.X)));
    }

    [Fact]
    public void A_replacement_that_is_cut_during_its_delay_leaves_only_the_new_actor()
    {
        using var test = StartAt.Home("twenty-units");
        Open(test, Rehearsal);
        ReadUntil(test, "はけるぞ。");
        Assert.Equal(311, Assert.Single(Stage.FindAll(), unit => unit.PositionId == 2).UnitId);
    }

    [Fact]
    public void An_actor_stops_where_it_touches_a_prop()
    {
        using var test = StartAt.Home("twenty-units");
        Open(test, Rehearsal);
        ReadUntil(test, "ここで止まるよ。");
        Assert.InRange(Stage.Find(2)!.Object.LocalPosition.X, 25, 45);
    }

    [Fact]
    public void The_backdrop_fills_the_screen_throughout_a_shake()
    {
        using var test = StartAt.Home("twenty-units");
        Open(test, Rehearsal);
        ReadUntil(test, "はけるぞ。");
        var backdrop = test.Game.Scene.Find<StoryBgView>()!.Object.InChildren<Picture>()!.Object.Rectangle!;
        var isShaking = true;
        StoryEffectHelper.Instance.Shake(0.5f, 0.2f, 1, () => isShaking = false);
        while (isShaking)
        {
            test.Step();
            var (min, max) = (backdrop.ToScreen(backdrop.Box.Min), backdrop.ToScreen(backdrop.Box.Max));
            Assert.True(min.X < 0.1 && min.Y < 0.1 && max.X > 639.9 && max.Y > 1135.9, $"{min} to {max}");
        }
    }

    [Theory]
    [InlineData(3, MotionEventType.MoveToStage)]
    [InlineData(2, MotionEventType.MoveTo)]
    [InlineData(2, (MotionEventType)35)]
    public void An_impossible_instruction_is_logged_and_completes(int position, MotionEventType type)
    {
        using var test = StartAt.Home("twenty-units");
        Open(test, Rehearsal);
        test.RunUntil(() => Panel is not null);
        var calls = 0;
        Stage.ExecuteMotionEvent(Stage.Find(position), type, () => calls++);
        Assert.Equal((1, 1), (calls, test.Errors.Count));
        test.Errors.Clear();
    }

    [Theory]
    [InlineData(new int[0], 0)]
    [InlineData(new[] { 404 }, 1)]
    public void A_story_without_a_playable_action_finishes(int[] actions, int errors)
    {
        using var test = StartAt.Home("twenty-units");
        var story = Asset.Load<StoryForm>(Rehearsal)!;
        story.actions.Clear();
        Array.ForEach(actions, story.actions.Add);
        Frameworks.Controller.Create<StoryController>(new StoryParameter { storyId = Rehearsal, onComplete = () => _completions++ });
        test.RunUntil(() => _completions == 1);
        Assert.Equal(errors, test.Errors.Count);
        test.Errors.Clear();
    }

    [Theory]
    [InlineData(7, "お祭りで10回クリアする（7/10）", false)]
    [InlineData(10, "解放済み", true)]
    [InlineData(12, "解放済み", false)]
    public void A_clear_count_story_is_released_by_exactly_one_win(int wins, string condition, bool isJustReleased)
    {
        using var test = StartAt.Home("middle");
        var story = (QuestClearCount)Asset.Load<StoryForm>(14)!;
        var chapter = story.Stages[0].CalculateBelongingChapters()[0];
        RecordReader.Fill(chapter, System.Text.Json.JsonSerializer.SerializeToElement(new { _completeCount = wins }));
        Assert.Equal((condition, isJustReleased), (story.Condition, story.IsTargetChapter(chapter) && story.IsReleasePrevious(chapter)));
    }

    private static void Click(TestGame test, float x = 320, float y = 700)
    {
        test.Game.Input.Down(0, new Vector2(x, y));
        test.Game.Input.Up(0, new Vector2(x, y));
    }

    /// <summary>Taps in every frame until this line appears.</summary>
    private static void ReadUntil(TestGame test, string message) => test.RunUntil(
        () =>
        {
            var hasAppeared = Panel?.Line.Message == message;
            if (!hasAppeared)
                Click(test);
            return hasAppeared;
        },
        frames: 3000);

    private StoryPlayer Open(TestGame test, int storyId)
    {
        Frameworks.Controller.Create<StoryController>(new StoryParameter { storyId = storyId, onComplete = () => _completions++ });
        test.RunUntil(() => StoryPlayer.Instance is { ActionId: > 0 } && test.Game.Events.IsOn);
        return StoryPlayer.Instance!;
    }
}
