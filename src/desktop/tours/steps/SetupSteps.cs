/*
 * Prepares what a tour runs against: the date, the players with their files, faults and latency,
 * and the server's records. Steps that take the tour work before a game is running, and the player
 * step insists on that. Steps that alter the server's record through JSON then synchronise, so
 * that the client learns of the change.
 */
using System.Globalization;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>Steps that set up players, the date and the server.</summary>
internal static class SetupSteps
{
    /// <summary>Sets the date ("2026-04-01 09:00") or moves it forward ("+1d", "+3h", "+10m", "+30s").</summary>
    [Step("date")]
    private static void Date(Tour tour, string date)
    {
        // "+90m" splits into the number 90 and the unit m, giving 90 * 60 = 5400 seconds. The
        // 86400.0 makes the whole switch a double, so that a large number of days does not
        // overflow an int.
        if (date is ['+', .. var number, var unit] && unit is 's' or 'm' or 'h' or 'd' && int.TryParse(number, out var count))
            tour.Date = tour.Date.AddSeconds(count * unit switch { 's' => 1, 'm' => 60, 'h' => 3600, _ => 86400.0 });
        else if (DateTime.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var absolute))
            tour.Date = absolute;
        else
            throw new TourException($"\"{date}\" is neither a date nor an offset such as +1d.");
    }

    /// <summary>Prepares the current player from files in the nearest "players" folder above the tour, applied in order.</summary>
    [Step("player")]
    private static void Player(Tour tour, string name, string[] overlays)
    {
        if (tour.Player.IsStarted)
            throw new TourException("\"player\" must come before the game starts. For a second player use \"as NAME\" first.");
        // The named file comes first and the overlays follow in the given order. All files are
        // found and read before Prepare runs, so a missing one stops the step with nothing
        // prepared.
        tour.Player.Host.Prepare([.. overlays.Prepend(name).Select(file => File.ReadAllText(FindPlayer(tour, file)))], tour.Date);
    }

    [Step("as")]
    private static void As(Tour tour, string name) => tour.SwitchTo(name);

    [Step("resources")]
    private static void Resources(Tour tour) => tour.Player.Host.Downloads = false;

    [Step("download")]
    private static void Download(Tour tour) => tour.Player.Host.Downloads = true;

    [Step("restart")]
    [Step("kill")]
    private static IEnumerable<int> Restart(Tour tour)
    {
        // This is no iterator, so the start happens as soon as the step is called, and one frame
        // follows it.
        tour.Player.Start();
        return [0];
    }

    [Step("fault")]
    private static void Fault(TourPlayer player, string fault, string? path = null)
    {
        if (!player.Tour.Server.Faults.TryInject(fault, path))
            throw new TourException($"There is no fault \"{fault}\".");
    }

    [Step("latency")]
    private static void Latency(TourPlayer player, double seconds)
    {
        // The room network gets half the value: 0.4 seconds for the server means 0.2 here. The
        // cast requires the tour's connection to be a SteppedServer.
        player.Tour.Server.Faults.Latency = TimeSpan.FromSeconds(seconds);
        ((SteppedServer)player.Tour.Connection).RoomNetwork.Latency = seconds / 2;
    }

    [Step("give")]
    private static void Give(TourPlayer player, Server.ResourceType type, int id, int amount) => player.Tour.Server.Give(type, id, amount);

    /// <summary>Changes the server's record of the player with a JSON fragment, in which ' stands for ", and synchronises.</summary>
    [Step("change", Settles = true)]
    private static IEnumerable<int> Change(TourPlayer player, string json)
    {
        // Every ' becomes ", so {'a':1} is read as {"a":1} and a value cannot contain an
        // apostrophe. The record must change before the synchronisation below, or the client would
        // fetch the old state.
        player.Tour.Server.Change(player.OnServer.With(json.Replace('\'', '"')));
        return Synchronize(player);
    }

    [Step("sync", Settles = true)]
    private static IEnumerable<int> Synchronize(TourPlayer player)
    {
        AppNet.Synchronize();
        return player.Settle();
    }

    private static string FindPlayer(Tour tour, string name)
    {
        // The tour's own folder and its ancestors are searched first, then "tests" under the
        // working directory and its ancestors. The nearest match wins.
        foreach (var start in (string[])[Path.GetDirectoryName(Path.GetFullPath(tour.File))!, Path.GetFullPath("tests")])
        {
            for (var folder = start; folder is not null; folder = Path.GetDirectoryName(folder))
            {
                if (Path.Combine(folder, "players", name + ".json") is var file && File.Exists(file))
                    return file;
            }
        }
        throw new TourException($"There is no players/{name}.json in a folder above the tour.");
    }
}
