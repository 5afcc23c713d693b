using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using Orvane.Tests;

namespace Orvane.Bench;

/// <summary>Attacks on the room service, in its wire format but without its code.</summary>
internal static class RoomAttack
{
    private const int Visits = 8000;
    private const int Rooms = 3;

    private static readonly string[] ListedKeys = ["h"];

    /// <summary>The lobby lists a few rooms with as many properties as are allowed. The attacker never reads.</summary>
    public static async Task<BatchResponse?> VisitLobby(ServerProcess server, Device device)
    {
        var hosts = new List<ClientWebSocket>();
        for (var i = 0; i < Rooms; i++)
        {
            var host = await Connect(server, await server.SignUp());
            var properties = new Dictionary<string, object?> { ["h"] = new byte[15_000] };
            await Send(
                host, "CreateRoomRequest", $"room {i}", "Normal1", properties, ListedKeys, 3, true, false, true,
                new Dictionary<string, object?>());
            hosts.Add(host);
        }
        using var attacker = await Connect(server, device);
        try
        {
            for (var i = 0; i < Visits; i++)
                await Send(attacker, "EnterLobby", "Normal1");
            await Task.Delay(TimeSpan.FromSeconds(2));
        }
        catch (WebSocketException)
        {
            // The server has dropped the attacker.
        }
        hosts.ForEach(host => host.Dispose());
        return null;
    }

    /// <summary>Each visit to a room returns the properties of its members.</summary>
    public static async Task<BatchResponse?> VisitRoom(ServerProcess server, Device device)
    {
        using var host = await Connect(server, await server.SignUp());
        var (none, large) = (new Dictionary<string, object?>(), new Dictionary<string, object?> { ["h"] = new byte[15_000] });
        await Send(host, "CreateRoomRequest", "room", "Normal1", large, ListedKeys, 3, true, false, true, large);
        using var attacker = await Connect(server, device);
        var reading = Task.Run(async () =>
        {
            var buffer = new byte[1 << 16];
            while (attacker.State == WebSocketState.Open)
                await attacker.ReceiveAsync(buffer, CancellationToken.None);
        });
        try
        {
            for (var i = 0; i < Visits; i++)
            {
                await Send(attacker, "EnterRoom", "room", none);
                await Send(attacker, "LeaveRoom");
            }
        }
        catch (WebSocketException)
        {
            // The server has dropped the attacker.
        }
        await Task.WhenAny(reading, Task.Delay(TimeSpan.FromSeconds(2)));
        return null;
    }

    public static async Task<ClientWebSocket> Connect(ServerProcess server, Device device)
    {
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(new UriBuilder(server.Address) { Scheme = "ws", Path = "/rooms" }.Uri, CancellationToken.None);
        var buffer = new byte[4096];
        var challenge = await socket.ReceiveAsync(buffer.AsMemory(), CancellationToken.None);
        // The nonce ends the message.
        var nonce = buffer[(challenge.Count - 32)..challenge.Count];
        await Send(socket, "Hello", "1.0.0", device.ClientId, HMACSHA256.HashData(device.Secret!, (byte[])[.. "rooms:"u8, .. nonce]));
        await socket.ReceiveAsync(buffer.AsMemory(), CancellationToken.None);
        return socket;
    }

    public static Task Send(ClientWebSocket socket, params object[] message)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream))
            Write(writer, message);
        return socket.SendAsync(stream.ToArray(), WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);
    }

    private static void Write(BinaryWriter writer, object? value)
    {
        switch (value)
        {
            case string text:
                writer.Write('s');
                WriteBytes(Encoding.UTF8.GetBytes(text));
                break;
            case byte[] bytes:
                writer.Write('y');
                WriteBytes(bytes);
                break;
            case int number:
                writer.Write('i');
                writer.Write(number);
                break;
            case bool flag:
                writer.Write('b');
                writer.Write(flag);
                break;
            case string[] texts:
                writer.Write("*s"u8);
                writer.Write(texts.Length);
                foreach (var text in texts)
                {
                    writer.Write(true);
                    WriteBytes(Encoding.UTF8.GetBytes(text));
                }
                break;
            case Dictionary<string, object?> map:
                writer.Write('{');
                writer.Write(map.Count);
                foreach (var (key, entry) in map)
                {
                    WriteBytes(Encoding.UTF8.GetBytes(key));
                    Write(writer, entry);
                }
                break;
            case object[] values:
                writer.Write('[');
                writer.Write(values.Length);
                foreach (var entry in values)
                    Write(writer, entry);
                break;
        }

        void WriteBytes(byte[] bytes)
        {
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }
    }
}
