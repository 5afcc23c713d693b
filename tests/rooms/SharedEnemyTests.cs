/*
 * Follows one enemy through walking, a special attack, damage and defeat, comparing the host's
 * unit with the guest's copy at each stage. The stages share one timeline, so changing the length
 * of one Run shifts all later checks.
 */
using Orvane.Battles;
using Orvane.Battles.Shots;

namespace Orvane.Tests;

/// <summary>An enemy replicated between two games.</summary>
public sealed class SharedEnemyTests() : RoomTest(() => TestGame.Empty())
{
    [Fact]
    public void All_players_see_the_same_enemy()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", []);
        guest.Join("room");
        // Each game gets its own battle before the enemy exists; their payment counters are read
        // at the end.
        var fields = Players.Select(seat => seat.Do(() => new FakeSharedBattle())).ToArray();
        var king = host.Do(() => EnemyUnit.Create(Asset.Load<EnemySpecForm>(101)!, 1, 9, 5, -1, 0, EnemyUnit.NoneParentViewId)!);
        Run(1.5);
        var copy = guest.Do(() => Netplay.Objects.Find(king.NetplayView.ViewId)!.Object.Get<EnemyUnit>()!);
        Compare("walk");

        // The boss drops acorns after two seconds.
        Run(2);
        Compare("special");
        // Sorted keys joined into one string make equal sets of shots equal, so Distinct leaves a
        // single entry only if both games hold the same shots, four in number.
        var shots = Players.Select(seat => seat.Do(() => string.Join(' ', Shot.Shots.Keys.Order()))).Distinct().ToArray();
        Assert.Equal(4, Assert.Single(shots).Split(' ').Length);

        // Damage dealt to the guest's copy also reaches the host's.
        Run(2);
        guest.Do(() => copy.ExecuteDamage(BoostProperties.Strike, 100, strikeAttack: true, 1, knockbackAttack: 8, isExtra: false));
        Run(0.4);
        Compare("damage");
        Assert.Equal(king.DamageCount, copy.DamageCount);
        Assert.All([king, copy], enemy => Assert.Equal(0.2f, enemy.StateManager.KnockbackDamageCount, 0.01f));

        Run(1.5);
        guest.Do(() => copy.IncreaseLife(-copy.Life));
        Run(0.4);
        Compare("cleared");
        Run(4);
        Assert.False(king.IsAlive() || copy.IsAlive());
        // The guest dealt the final blow, yet each game has to pay exactly once.
        Assert.Equal([1, 1], fields.Select(field => field.Payments));

        void Compare(string motion)
        {
            Assert.Equal((motion, motion), (host.Do(() => MotionOf(king)), guest.Do(() => MotionOf(copy))));
            // The tolerance of 0.6 allows for the copy trailing behind by the network delay.
            Assert.Equal(host.Do(() => king.Body.Position.Y), guest.Do(() => copy.Body.Position.Y), 0.6f);
        }
    }

    /// <summary>
    /// An empty name means that no motion is playing. The cast requires an enemy with a flipbook
    /// controller.
    /// </summary>
    private static string MotionOf(EnemyUnit enemy) =>
        ((FlipbookUnitController)enemy.Controller).Flipbook is { IsPlaying: true } player ? player.Motions[player.Current].Name : "";
}
