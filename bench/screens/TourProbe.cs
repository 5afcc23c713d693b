using Orvane.Frameworks;
using SkiaSharp;

namespace Orvane.Bench;

/// <summary>Plays a tour and measures every screen and popup that it opens.</summary>
internal sealed class TourProbe(string file) : IDisposable
{
    private static readonly Screen Size = new(Screen.Width, Screen.Height);

    private readonly SKSurface _surface =
        SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

    private readonly SKNoDrawCanvas _nowhere = new(Screen.Width, Screen.Height);
    private readonly Dictionary<Game, OpeningTimer> _timers = [];
    private readonly HashSet<Controller> _appeared = [];
    private readonly HashSet<string> _idled = [];
    private readonly Samples _samples = new([], []);
    private readonly string _tour = $"{Path.GetFileName(Path.GetDirectoryName(file))}/{Path.GetFileNameWithoutExtension(file)}";

    /// <summary>
    /// Plays the tour twice. The second time it pauses on each screen to measure its idle frames, which may end a tour
    /// that depends on timing early.
    /// </summary>
    public Samples Run()
    {
        Play(pauses: false);
        Play(pauses: true);
        return _samples;
    }

    public void Dispose()
    {
        _surface.Dispose();
        _nowhere.Dispose();
    }

    /// <summary>The loading overlay is a screen of its own only while it shows its tips and waits for a tap.</summary>
    private static bool IsScreen(Controller screen) =>
        screen is not LoadingPopupController || screen.GetRootObject<LoadingPopups.LoadingPopup>() is { Interactable: true };

    /// <summary>The title is drawn at once and then signs in, which with a tour's instant server would count as opening it.</summary>
    private static bool HasAppeared(Controller screen) =>
        screen is LoadingPopupController or TitleController || screen.GetRootObject<RootObject>() is not { IsAppeared: false };

    private static string NameOf(Controller screen) => Opener.TemplateOf(screen.GetType());

    private static SKPicture Record(Game game)
    {
        using var recorder = new SKPictureRecorder();
        game.Drawing.Draw(recorder.BeginRecording(new SKRect(0, 0, Screen.Width, Screen.Height)), Size);
        return recorder.EndRecording();
    }

    private void Play(bool pauses)
    {
        var pictures = Directory.CreateTempSubdirectory("milfio-");
        using var tour = new Tour(file, new Desktop.Options { Tours = [file], Pictures = pictures.FullName });
        foreach (var current in tour.Play())
        {
            if (!_timers.ContainsKey(current))
                _timers[current] = new OpeningTimer(current);
            foreach (var (game, timer) in _timers.Where(pair => pair.Key.Scene.Root.IsAlive()))
                Observe(game, timer, pauses && game == current ? tour.Player : null);
        }
        pictures.Delete(recursive: true);
    }

    /// <param name="player">The game's player, or null not to pause on idle screens.</param>
    private void Observe(Game game, OpeningTimer timer, TourPlayer? player)
    {
        using var entered = game.Enter();
        var screens = game.Scene.Root.AllInChildren<Controller>().FindAll(IsScreen);
        if (screens.FindAll(screen => HasAppeared(screen) && _appeared.Add(screen)) is [_, ..] opened)
            MeasureOpening(game, opened, timer.Take());
        var isAppearing = !screens.TrueForAll(HasAppeared);
        if (player is not null && !isAppearing && screens is [.., var front] && IdleCheck.IsIdle(player)
            && MeasureIdleFrame(player, front))
            timer.Take();
        // Nor does signing in count towards a dialog that follows it.
        if (screens is [TitleController { LoadingCompleted: false }])
            timer.Take();
        timer.Continue(isAppearing && !screens.Exists(screen => screen is LoadingPopupController));
    }

    private void MeasureOpening(Game game, List<Controller> screens, (double Game, double Server) work)
    {
        var draw = Benchmark.Time(() => game.Drawing.Draw(_surface.Canvas, Size));
        using var recording = Record(game);
        _surface.Canvas.ResetMatrix();
        var bare = Benchmark.Time(() => _surface.Canvas.DrawPicture(recording));
        foreach (var name in screens.Select(NameOf))
        {
            var isFirst = !_samples.Openings.Exists(opening => opening.Screen == name);
            _samples.Openings.Add(new Opening(name, _tour, isFirst, work.Game, work.Server, draw, bare));
        }
    }

    /// <summary>Returns whether it has run any frames. It measures each screen once.</summary>
    private bool MeasureIdleFrame(TourPlayer player, Controller front)
    {
        var (game, name) = (player.Game, NameOf(front));
        if (!_idled.Add(name))
            return false;
        var frame = Benchmark.Measure(() =>
        {
            game.Step(Tour.FrameLength);
            game.Drawing.Draw(_nowhere, Size);
        });
        // Some screens move on by themselves.
        if (!front.IsAlive() || !front.IsForeground || !IdleCheck.IsIdle(player))
            return true;
        using var recording = Record(game);
        var bare = Benchmark.Measure(() => recording.Playback(_nowhere));
        _samples.IdleFrames.Add(new IdleFrame(name, _tour, frame.Time, bare.Time, frame.MedianBytes, frame.Bytes));
        return true;
    }
}
