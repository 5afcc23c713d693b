namespace Orvane.Bench;

/// <summary>A frame of a tour in which a control can be used. Tours are deterministic, so replaying one leads to the same frame.</summary>
internal sealed record Sighting(Control Control, string File, int Frame)
{
    private const double SecondsToReact = 2.5;
    private const int FramesBetweenLooks = 5;

    private static readonly Desktop.Options NoPictures = new() { Tours = [] };

    /// <summary>Plays a tour and returns the first sighting of each control.</summary>
    public static List<Sighting> In(string file)
    {
        using var tour = new Tour(file, NoPictures);
        var first = new Dictionary<string, Sighting>();
        foreach (var (frame, game) in tour.Play().Index())
        {
            using var _ = game.Enter();
            if (!tour.Player.IsSettled || tour.Player.IsBusy || game.Events.FocusedField is not null || !HasEffects)
                continue;
            foreach (var control in Control.Available(tour.Player))
                first.TryAdd(control.Name, new Sighting(control, file, frame));
        }
        return [.. first.Values];
    }

    /// <summary>The effects are downloaded like other assets, so a dialog about a failed start cannot play any.</summary>
    private static bool HasEffects => Asset.LoadAll<FxForm>().Any();

    /// <summary>
    /// Presses the control repeatedly at one point, each time from the same frame of the tour, and returns how the outcomes differ from
    /// that of a single press.
    /// </summary>
    public List<string> TryRepeats(int[] counts, double[] intervals)
    {
        var single = Press(times: 1, interval: 0);
        return
        [
            .. from interval in intervals
            from times in counts
            from difference in single.DifferencesTo(Press(times, interval))
            select $"{times} presses {interval} s apart: {difference}",
        ];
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
        var (before, sounds) = (ScreenState.Of(player), game.Sound.StartCount);
        var hasReacted = Reacts(Control.Use(player.Input).Concat(player.Pause(0.1)));
        // A restart of the game stops all sound at once, and the splash screen is silent.
        var hasRestarted = Move.Front is null or MainController;
        if (Control.Point is not null && game.Sound.StartCount == sounds && !hasRestarted)
            faults.Add("no sound");
        if (!(Reacts(player.Pause(SecondsToReact)) | hasReacted))
            faults.Add("no reaction");
        if (!MusicManager.IsPlaying && !hasRestarted && GameData.Instance.UserGameOption.bgmIsOn)
            faults.Add("no music");
        return faults;

        bool Reacts(IEnumerable<int> frames)
        {
            var differs = false;
            foreach (var frame in frames.TakeWhile(_ => !game.IsOver))
            {
                player.Step();
                differs = differs || game.Time.Frame % FramesBetweenLooks == 0 && ScreenState.Of(player) != before;
            }
            return differs;
        }
    }

    private Outcome Press(int times, double interval)
    {
        using var tour = new Tour(File, NoPictures);
        var game = tour.Play().ElementAt(Frame);
        var player = tour.Player;
        using var _ = game.Enter();
        var requests = player.Requests.Count;
        // A single press gets as much time as the last of several.
        var start = game.Time.Real;
        foreach (var frame in Control.UseRepeatedly(game, times, interval).TakeWhile(_ => !game.IsOver))
            player.Step();
        foreach (var frame in player.Pause(start + SecondsToReact - game.Time.Real).Concat(player.Settle()).TakeWhile(_ => !game.IsOver))
            player.Step();
        return Outcome.Of(player, requests);
    }
}
