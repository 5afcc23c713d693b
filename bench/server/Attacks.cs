using System.Diagnostics;
using System.Globalization;
using Orvane.Tests;

namespace Orvane.Bench;

/// <summary>
/// Attacks servers of its own while another player plays, and measures how long that player waits and how much memory it takes.
/// </summary>
internal static class Attacks
{
    private const double MaxDelay = 0.2;
    private const int QuietPings = 100;

    public static async Task<int> Run(string filter)
    {
        var failures = 0;
        foreach (var attack in Attack.All.Where(attack => attack.Name.Contains(filter, StringComparison.Ordinal)))
        {
            var (status, answered, took, delay, growth) = await Measure(attack);
            var isHarmless = delay <= MaxDelay && growth <= attack.MaxMegabytes;
            failures += isHarmless ? 0 : 1;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{(isHarmless ? "" : "!"),1} {attack.Name,-42} status {status,3}, {answered,3} answered in {took,5:0.00} s   "
                + $"others wait {delay * 1000,5:0} ms   memory {growth,+5:0} MB"));
        }
        foreach (var cheat in Cheat.All.Where(cheat => cheat.Name.Contains(filter, StringComparison.Ordinal)))
        {
            using var server = new ServerProcess();
            var isPrevented = await cheat.Run(server, await server.SignUp());
            failures += isPrevented ? 0 : 1;
            Console.WriteLine($"{(isPrevented ? "" : "!"),1} {cheat.Name}: {(isPrevented ? "prevented" : "works")}");
        }
        return failures;
    }

    private static async Task<(int Status, int Answered, double Took, double Delay, double Growth)> Measure(Attack attack)
    {
        using var server = new ServerProcess();
        var attacker = attack.IsFromNewcomer ? server.NewDevice() : await server.SignUp();
        var player = await server.SignUp();
        var pings = 0;

        async Task<double> Ping()
        {
            var batch = player.Pack($"ping {++pings}", ("/users/ping.mpac", null));
            var start = Stopwatch.GetTimestamp();
            await server.Send(player, batch);
            return Stopwatch.GetElapsedTime(start).TotalSeconds;
        }

        // The server compiles its code when it is first used.
        await server.Send(player, player.Pack("synchronise", [.. Device.SynchronizePaths.Select(path => (path + ".mpac", (object?)null))]));
        for (var i = 0; i < QuietPings; i++)
            await Ping();
        var before = server.Megabytes;
        var (delay, peak) = (0.0, before);
        var started = Stopwatch.GetTimestamp();
        var attacking = Task.Run(() => attack.Run(server, attacker));
        while (!attacking.IsCompleted)
        {
            delay = Math.Max(delay, await Ping());
            peak = Math.Max(peak, server.Megabytes);
        }
        var reply = await attacking;
        return (reply?.Status ?? 0, reply?.Ok.Length ?? 0, Stopwatch.GetElapsedTime(started).TotalSeconds, delay, peak - before);
    }
}
