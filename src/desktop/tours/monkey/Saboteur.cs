using Orvane.Battles;
using Orvane.Commons;
using Orvane.Rooms;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>Injects network faults and kills one player's game, at random moments and while something is being booked.</summary>
internal sealed class Saboteur(TourPlayer player, Random random, Tally tally)
{
    /// <summary>The average number of seconds between two disturbances at random moments, for all players together.</summary>
    private const double Interval = 20;

    /// <summary>In the tutorial and in battles, which would otherwise seldom get to their end.</summary>
    private const double LongInterval = 60;

    /// <summary>The seconds for which the server sometimes answers nothing at all. All attempts to send a batch fit into it.</summary>
    private const double Outage = 60;

    private static readonly Action<Faults, string?>[] Kinds =
    [
        (faults, path) => faults.Disconnect(path),
        (faults, path) => faults.DropReplyAfterApplying(path),
        (faults, path) => faults.DelayReply(TimeSpan.FromSeconds(11), path),
        (faults, path) => faults.DelayReply(TimeSpan.FromSeconds(2), path),
        (faults, path) => faults.FailWithServerError(path),
        (faults, path) => faults.FailWithServerError(path),
        (faults, path) => faults.CorruptReply(path),
        (faults, path) => faults.CloseForMaintenance(path),
        (faults, path) => faults.ForceUpdate(path),
        (faults, path) => faults.RefuseSignature(path),
        (faults, path) => faults.RestartInTheMiddle(path),
    ];

    private int? _framesUntilKill;
    private double? _outageEnds;

    /// <summary>Call once per frame. Returns true if the game is to be killed now.</summary>
    /// <param name="hasBooked">Whether the server has just booked something. The client has not seen the reply yet.</param>
    public bool Strike(bool hasBooked)
    {
        if (hasBooked && random.Next(6) == 0)
            _framesUntilKill = (int)(Math.Pow(random.NextDouble(), 4) * 120);
        if (_framesUntilKill-- == 0)
            return true;
        var interval = (ScenarioPlayer.HasInstance || Battle.HasInstance ? LongInterval : Interval) * player.Tour.Players.Count;
        if (random.NextDouble() > Tour.FrameLength / interval)
            return false;

        var choice = random.Next(10);
        if (choice < 3)
            return true;
        if (choice == 3 && _outageEnds is null)
        {
            _outageEnds = tally.Seconds + Outage;
            player.Tour.Server.Faults.TryInject("hang");
            return false;
        }
        if (choice < 6 && Netplay.Client is { IsConnected: true, Transport: InProcessNetwork.Transport { IsCut: false } room })
            Break(room);
        else
            Inject(path: null);
        // Bookings are rare among the requests, so faults also lie in wait for them.
        Inject(random.GetItems(Ledger.Bookings, 1)[0]);
        return false;
    }

    /// <summary>Call once per frame, even while the game may not be disturbed.</summary>
    public void EndOutage()
    {
        if (!(_outageEnds < tally.Seconds))
            return;
        _outageEnds = null;
        player.Tour.Server.Faults.Clear();
    }

    /// <summary>Several faults in a row give the hard cases, such as a lost reply whose retry fails and is cancelled.</summary>
    private void Inject(string? path)
    {
        var faults = player.Tour.Server.Faults;
        if (faults.IsPending(path))
            return;
        foreach (var inject in random.GetItems(Kinds, random.Next(1, 4)))
            inject(faults, path);
    }

    private void Break(InProcessNetwork.Transport room)
    {
        tally.Faults++;
        if (random.Next(2) == 0)
            room.Close();
        else
            room.IsCut = true;
    }
}
