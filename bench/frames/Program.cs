using Orvane;
using Orvane.Bench;
using Orvane.Gallery;
using Orvane.Testing;

// Measures the time and allocations of a frame. Renders in software at one pixel per point, or on the GPU with --card. "calls" is our
// part of the drawing; "/ bare" compares the drawing with the library alone replaying the same calls. The last columns are whole frames
// of a window without a graphics card. "--only TEXT" measures the rows with that text. Run it in Release.
using var card = args.Contains("--card") ? new GraphicsCard() : null;
Console.WriteLine($"{"",-34}{"frame ms",10}{"bytes",10}{"calls ms",10}{"draw ms",10}{"bytes",10}{"/ bare",10}{"window ms",12}{"slowest",10}");

Frames("an empty game", () => { });
Frames("300 unit tiles at rest", () => Exhibits.Open(new UnitTiles()));
Frames("300 unit tiles scrolling", () => Exhibits.Open(new UnitTiles()), test =>
{
    var scroll = test.Game.Scene.Find<ScrollView>()!;
    scroll.Velocity = 3000;
});
Frames("all widgets at rest", () => Exhibits.Open(new Widgets()));
Frames("40 characters that walk", Crowd.Create);
Measure("home at rest", () => Home());
Measure("home while islands turn", () => Home(), test =>
{
    var pages = test.Game.Scene.Find<ScrollPage>()!;
    if (test.Game.Time.Frame % 60 == 0)
        pages.Page = 1 - pages.Page;
});

Measure("the garden", () => UnitTab());
Measure("all cats while pages turn", () => UnitTab("GrowthBtn"), test =>
{
    var pages = test.Game.Scene.Find<PagedPartyList>()!.Object.InChildren<ScrollPage>()!;
    if (test.Game.Time.Frame % 30 == 0)
        pages.Page = 1 - pages.Page;
});
if (IsWanted("all cats opened"))
{
    using var test = UnitTab();
    var (time, bytes, _) = Benchmark.Measure(() =>
    {
        PartySelectController.Show();
        test.RunUntil(() => RootObject.GetInstance<Orvane.PartySelects.PartySelect>() is { IsAppeared: true });
        RootObject.GetInstance<Orvane.PartySelects.PartySelect>()!.ClosePopup(notifyParent: false);
        test.Step(2);
    });
    Console.WriteLine($"{"all cats opened and closed",-34}{time,10:0.000}{bytes,10:0}");
}

Measure("the fullest battle", () => FullBattle.Start().Test, _ => FullBattle.Refill());

if (IsWanted("widgets made"))
{
    using var test = TestGame.Empty();
    Exhibits.Open(new Widgets());
    var template = test.Game.Library.Load<Template>("gallery/list");
    var (time, bytes, _) = Benchmark.Measure(() => template.Instantiate().Destroy());
    Console.WriteLine($"{$"{Count(template)} widgets made and destroyed",-34}{time,10:0.000}{bytes,10:0}");
}

void Frames(string name, Action build, Action<TestGame>? act = null)
{
    Measure(
        name, () =>
        {
            var test = TestGame.Empty();
            build();
            return test;
        }, act);
}

static TestGame UnitTab(string? button = null)
{
    var test = Home("late");
    Orvane.Frameworks.Controller.Create<PartyTopController>();
    test.Run(2);
    if (button is not null)
        test.Tap(button);
    return test;
}

static TestGame Home(string player = "two-worlds")
{
    var test = TestGame.Start(player: player);
    test.WaitForTitle();
    test.TapToStart();
    return test;
}

void Measure(string name, Func<TestGame> open, Action<TestGame>? act = null)
{
    if (!IsWanted(name))
        return;
    using var test = open();
    test.Run(1);
    var frame = Benchmark.Measure(() =>
    {
        act?.Invoke(test);
        test.Step();
    });
    using var screen = new RenderTarget(test.Game, card);
    var draw = Benchmark.Measure(screen.Draw);
    var calls = Benchmark.Measure(screen.IssueCalls);
    var ratio = Benchmark.Compare(screen.Draw, screen.Replay);
    var window = MemoryWindow.Measure(test.Game, () => test.Step(), () => act?.Invoke(test));
    Console.WriteLine(
        $"{name,-34}{frame.Time,10:0.000}{frame.Bytes,10:0}{calls.Time,10:0.000}{draw.Time,10:0.000}{draw.Bytes,10:0}{ratio,10:0.00}"
        + $"{window.Median,12:0.0}{window.Slowest,10:0.0}");
}

bool IsWanted(string name)
{
    var option = Array.IndexOf(args, "--only");
    return option < 0 || name.Contains(args[option + 1], StringComparison.Ordinal);
}

static int Count(Template template)
{
    var made = template.Instantiate();
    var count = made.AllInChildren<Graphic>(includeInactive: true).Count;
    made.Destroy();
    return count;
}
