using System.Numerics;

namespace Orvane.Tests;

public sealed class WireTests
{
    [Fact]
    public void Every_supported_value_round_trips_with_its_type()
    {
        var wire = new Wire();
        wire.Register('P', (writer, value) => writer.Write(value.Ticks), reader => new TimeSpan(reader.ReadInt64()));
        object?[] values =
        [
            null, 7, 1.5f, 2.25, true, "ねこ", new Vector2(1, 2), new Vector3(1, 2, 3), new Quaternion(1, 2, 3, 4), new byte[] { 1, 2 },
            new int[] { 3, 4 }, new string?[] { "a", null }, new object?[] { 1, "b", new object?[] { null } }, Array.Empty<float>(),
            new Dictionary<string, object?> { ["k"] = new TimeSpan(5) }, new TimeSpan[] { new(6) },
        ];
        Assert.True(wire.Supports(values));
        Assert.True(wire.TryRead(wire.Write(values), out var read));
        Assert.Equivalent(values, read, strict: true);
        Assert.Equal(values.Select(value => value?.GetType()), ((object?[])read!).Select(value => value?.GetType()));
        Assert.False(wire.Supports(new object?[] { 1, DateTime.UnixEpoch }));
    }

    [Fact]
    public void Truncated_or_corrupt_data_is_rejected_without_throwing()
    {
        var wire = new Wire();
        var message = wire.WriteMessage(new ObjectCalled(5, "Jump", [1, "high", null]));
        var called = wire.ReadMessage<ObjectMessage>(message) as ObjectCalled;
        Assert.Equal(("Jump", "high"), (called!.Method, called.Arguments[1]));
        Assert.Null(wire.ReadMessage<ObjectMessage>(wire.WriteMessage(new Ping(1))));

        var random = new Random(1);
        for (var i = 0; i < 3000; i++)
        {
            var broken = message[..random.Next(message.Length)];
            Assert.Null(wire.ReadMessage<Message>(broken));
            var wild = (byte[])message.Clone();
            wild[random.Next(wild.Length)] = (byte)random.Next(256);
            wire.ReadMessage<Message>(wild);
        }
    }
}
