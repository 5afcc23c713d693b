using System.Diagnostics;
using System.Net.Sockets;
using Orvane.Tests;

namespace Orvane.Bench;

/// <summary>A server in a process of its own, whose memory can be measured.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-").FullName;
    private readonly Process _process;
    private readonly ServerKeys _keys;
    private readonly HttpClient _client = new();

    public ServerProcess()
    {
        _keys = ServerKeys.OpenOrCreate(_folder);
        _process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["serve", _folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardInput = true,
        })!;
        Address = new Uri(_process.StandardOutput.ReadLine()!);
    }

    public Uri Address { get; }

    public double Megabytes
    {
        get
        {
            _process.Refresh();
            return _process.WorkingSet64 / 1e6;
        }
    }

    /// <summary>The body of the child process. It ends when its input does.</summary>
    public static void Serve(string folder)
    {
        var late = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "late.json"));
        using var server = new GameServer(new ServerOptions
        {
            Keys = ServerKeys.OpenOrCreate(folder),
            Folder = folder,
            Records = Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")).Load(),
            PrepareNewPlayer = player =>
            {
                var prepared = player.With(late);
                (player.User, player.Parties, player.Chapters) = (prepared.User, prepared.Parties, prepared.Chapters);
            },
        });
        using var host = WebHost.Start(server, new Uri("http://127.0.0.1:0"));
        Console.WriteLine(server.Address);
        Console.In.ReadToEnd();
    }

    public Device NewDevice() => new(_keys) { Address = Address.AbsoluteUri.TrimEnd('/') };

    public async Task<Device> SignUp()
    {
        var device = NewDevice();
        var reply = await Send(device, device.Pack("sign up", ("/users/sign_up.mpac", null)));
        device.Secret = device.Unseal(reply!.Ok[0].GetProperty("secret").GetString()!);
        return device;
    }

    /// <summary>Returns null if the server cuts the connection.</summary>
    public async Task<BatchResponse?> Send(Device device, (string Path, string Method, byte[] Body) batch)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(Address, batch.Path));
        request.Content = new ByteArrayContent(batch.Body);
        request.Headers.Add("X-HTTP-Method-Override", batch.Method);
        try
        {
            using var response = await _client.SendAsync(request);
            return device.Read((int)response.StatusCode, await response.Content.ReadAsByteArrayAsync());
        }
        catch (HttpRequestException error) when (error.InnerException is IOException or SocketException)
        {
            return null;
        }
    }

    public void Dispose()
    {
        _process.StandardInput.Close();
        _process.WaitForExit();
        _process.Dispose();
        _client.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
