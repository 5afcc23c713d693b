using System.Numerics;
using Orvane.Netplays;

namespace Orvane.Tests;

public sealed class UnitStreamTests
{
    [Fact]
    public void A_unit_streams_only_the_values_that_changed()
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add(x: 1, y: 2);
        var copy = battle.Add(x: 3, y: 2);
        INetplayStream stream = enemy.UnitNetplayController, mirror = copy.UnitNetplayController;

        Assert.Equal([35, new Vector2(1, 2), Quaternion.Identity, 1], stream.Write()!);
        Assert.Null(stream.Write());
        enemy.Body.Drag = 0.5f;
        enemy.Controller.Flip(true);
        var record = stream.Write()!;
        Assert.Equal([20, true, 0.5f], record);

        mirror.Read(record, 1);
        Assert.Equal((true, 0.5f), (copy.Controller.Flipped, copy.Body.Drag));
        // A position update moves the copy halfway to the received position.
        mirror.Read([1, new Vector2(1, 2)], 1.1);
        Assert.Equal(new Vector2(2, 2), copy.Body.Position);
    }

    [Fact]
    public void Malformed_stream_updates_are_ignored()
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add(x: 1, y: 2);
        INetplayStream mirror = enemy.UnitNetplayController;
        object?[][] records =
        [
            [], [1], ["1", new Vector2(5, 5)], [1, 5f], [1, new Vector2(float.NaN, 0)],
            [1, new Vector2(5, 5), true], [16, -1f], [33, new Vector2(5, 5), 7],
        ];
        foreach (var record in records)
            mirror.Read(record, 1);
        Assert.Equal((new Vector2(1, 2), 0f), (enemy.Body.Position, enemy.Body.Drag));
    }
}
