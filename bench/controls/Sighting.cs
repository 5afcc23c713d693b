namespace Orvane.Bench;

/// <summary>A frame of a tour in which a control can be used. Tours are deterministic, so replaying one leads to the same frame.</summary>
internal sealed record Sighting(Control Control, string File, int Frame)
{
    private const int FramesToReact = 150;

    private static readonly Desktop.Options NoPictures = new() { Tours = [] };

    /// <summary>Plays a tour and returns the first sighting of each control.</summary>
    public static List<Sighting> In(string file)
    {
        using var tour = new Tour(file, NoPictures);
        var first = new Dictionary<string, Sighting>();
        foreach (var (frame, game) in tour.Play().Index())
        {
            using var _ = game.Enter();
            if (!tour.Player.IsSettled || tour.Player.IsBusy || game.Events.FocusedField is not null)
                continue;
            foreach (var control in Control.Available(tour.Player))
                first.TryAdd(control.Name, new Sighting(control, file, frame));
        }
        return [.. first.Values];
    }

    /// <summary>Replays the tour up to this frame, uses the control, and returns what is wrong with the game's reaction.</summary>
    public List<string> Try()
    {
        using var tour = new Tour(File, NoPictures);
        var game = tour.Play().ElementAt(Frame);
        var player = tour.Player;
        var faults = new List<string>();
        game.Log.Written += (level, message) =>
        {
            if (level == LogLevel.Error)
                faults.Add(message);
        };

        using var _ = game.Enter();
        var (before, sounds, hadMusic) = (ScreenState.Of(player), game.Sound.StartCount, MusicManager.IsPlaying);
        foreach (var frame in Control.Use(player.Input).Concat(player.Pause(0.1)))
            game.Step(Tour.FrameLength);
        if (Control.Point is not null && game.Sound.StartCount == sounds)
            faults.Add("no sound");

        var hasReacted = ScreenState.Of(player) != before;
        for (var frame = 1; frame <= FramesToReact && !game.IsOver; frame++)
        {
            game.Step(Tour.FrameLength);
            hasReacted = hasReacted || frame % 10 == 0 && ScreenState.Of(player) != before;
        }
        if (!hasReacted)
            faults.Add("no reaction");
        if (!MusicManager.IsPlaying)
            faults.Add($"no music on {ScreenState.FrontScreen()}{(hadMusic ? "" : " (nor before)")}");
        if (Control.Point is null && Environment.GetEnvironmentVariable("V") is not null)
            faults.Add("-> " + ScreenState.FrontScreen());
        return faults;
    }
}
