using System.Diagnostics;
using System.Globalization;
using Orvane.Bench;
using Orvane.Tests;

// Measures the round trip of a full synchronisation on loopback, next to a bare HTTP request over the same connection.
const int Rounds = 500;

switch (args)
{
    case ["serve", var data]:
        ServerProcess.Serve(data);
        return 0;
    case ["attacks", .. var filter]:
        return await Attacks.Run(string.Join(' ', filter));
}

var start = Stopwatch.GetTimestamp();
var folder = Directory.CreateTempSubdirectory("server-").FullName;
var keys = ServerKeys.OpenOrCreate(folder);
using (var server = new GameServer(new ServerOptions
{
    Keys = keys,
    Folder = folder,
    Records = Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")),
}))
{
    using var host = WebHost.Start(server, new Uri("http://127.0.0.1:0"));
    Console.WriteLine($"start of the server: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
    using var client = new HttpClient { BaseAddress = server.Address };
    var device = new Device(keys) { Address = server.Address.AbsoluteUri.TrimEnd('/') };

    async Task<BatchResponse> Send(string transaction, params string[] paths)
    {
        var (path, method, body) = device.Pack(transaction, [.. paths.Select(path => (path + ".mpac", (object?)null))]);
        using var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = new ByteArrayContent(body) };
        request.Headers.Add("X-HTTP-Method-Override", method);
        using var response = await client.SendAsync(request);
        return device.Read((int)response.StatusCode, await response.Content.ReadAsByteArrayAsync());
    }

    var signUp = await Send("sign up", "/users/sign_up");
    device.Secret = device.Unseal(signUp.Ok[0].GetProperty("secret").GetString()!);
    await Measure("synchronisation, 22 requests", round => Send($"{round}", Device.SynchronizePaths));
    await Measure("a single ping", round => Send($"ping {round}", "/users/ping"));
    await Measure("bare HTTP exchange", async _ => await client.GetAsync(new Uri("/", UriKind.Relative)));
}
Directory.Delete(folder, recursive: true);
return 0;

static async Task Measure(string what, Func<int, Task> run)
{
    var times = new double[Rounds];
    for (var round = 0; round < Rounds; round++)
    {
        var started = Stopwatch.GetTimestamp();
        await run(round);
        times[round] = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }
    var first = times[0];
    Array.Sort(times);
    Console.WriteLine(string.Create(
        CultureInfo.InvariantCulture,
        $"{what,-30} median {times[Rounds / 2],6:0.00} ms   95 % {times[Rounds * 95 / 100],6:0.00} ms   first {first,6:0.0} ms"));
}
