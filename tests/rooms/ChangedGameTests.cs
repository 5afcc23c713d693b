/*
 * Plays a two-player battle in which one side sends what its game should not, then reads the state
 * of the other side. xUnit builds a new instance for each test case, so each gets its own started
 * match, which Dispose ends. Do selects whose battle the static Battle and Messages refer to, and
 * a Run after sending gives the messages time to arrive. The healing test and the last one check
 * the opposite: that ordinary help and skills still get through.
 */
using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>What a player with a changed game cannot do to the others in a battle, and what honest players still can.</summary>
public sealed class ChangedGameTests : IDisposable
{
    /// <summary>
    /// Id of the status effect that the tests add, look for and cure as poison.
    /// </summary>
    private const int Itch = 201;

    private readonly RoomMatch _match = new RoomMatch(players: 2).StartPlaying();

    private static Battle Battle => Battle.Instance;
    private static NetplayMessageManager Messages => NetplayMessageManager.Instance;

    private RoomMember Host => _match.Host;
    private RoomMember Guest => _match.Members[1];

    public void Dispose() => _match.Dispose();

    [Fact]
    public void A_guest_cannot_remove_hurt_freeze_or_move_the_ship_or_the_hosts_cat()
    {
        var (ship, cat) = Host.Do(() => ((PartyUnit)DefenseLineUnit.Instance!, AddCat(slot: 0)));
        _match.Run(2);
        var (lives, place) = Host.Do(() => ((ship.Life, cat.Life), cat.Object.Position));
        Guest.Do(() =>
        {
            foreach (var unit in (PartyUnit[])[ship, cat])
            {
                var view = unit.NetplayView.ViewId;
                // Removal goes over the message bus, while the calls below address methods on the
                // unit's own view.
                Messages.ServeQueue(MessageKey.DestroyUnit, view, false);
                Send(view, "RPCIncreaseDamageCount", 100);
                Send(view, "RPCFreeze", 100f);
                Send(view, "RPCExecuteBlow", new Vector2(5, 0));
                Send(view, "AddStatusEffectsRPC", view, new[] { 1 }, new[] { Itch }, new[] { 10f }, new[] { 0 }, 2);
            }
        });
        _match.Run(0.5);
        Host.Do(() =>
        {
            Assert.True(ship.IsAlive() && cat.IsAlive());
            Assert.Equal(lives, (ship.Life, cat.Life));
            Assert.False(cat.StateManager.IsFreezing);
            // Half a unit of drift is tolerated; the forged blow carries a vector of 5 along x.
            Assert.Equal(place.X, cat.Object.Position.X, 0.5f);
            Assert.DoesNotContain(cat.StateManager.StatusEffectManager.StatusEffects, effect => effect.Form!.id == Itch);
        });

        // Builds the call record directly instead of using NetplayView.Call, so nothing in the
        // sender's view can hold it back and the receiver must refuse it.
        static void Send(int view, string method, params object?[] values) =>
            Netplay.Client.Send(new ObjectCalled(view, method, values), Audience.Others);
    }

    [Fact]
    public void The_host_cannot_remove_the_ship_from_the_guests_battle()
    {
        Host.Do(() => Netplay.Client.Send(new ObjectDestroyed(DefenseLineUnit.Instance!.NetplayView.ViewId), Audience.Others));
        _match.Run(0.5);
        Assert.True(Guest.Do(() => DefenseLineUnit.Instance.IsAlive()));
    }

    [Fact]
    public void A_guest_heals_and_cures_the_hosts_cat_for_both()
    {
        // Only the id leaves the lambda, because each member has its own copy of the cat. Cat()
        // looks up the copy of whichever member is running.
        var view = Host.Do(() =>
        {
            var cat = AddCat(slot: 0);
            cat.IncreaseLife(-100);
            return cat.NetplayView.ViewId;
        });
        _match.Run(0.3);
        Host.Do(() => Cat().AddStatusEffects(
            null, [Asset.Load<StatusEffectForm>(Itch)], 1.5f, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.Start));
        _match.Run(0.3);
        Assert.Equal([true, true], _match.Each(IsPoisoned));
        // The guest acts on its copy of a cat that the host created, and both copies must end up
        // cured. The 1000 healed exceeds the 100 lost, so the damage count is expected to reach 0
        // at both.
        Guest.Do(() =>
        {
            CurePoisonUtil.Cure(Cat(), Cat(), new("HealEffect.prefab"));
            HealUtil.Heal(Cat(), Cat(), 1000);
        });
        _match.Run(0.3);
        Assert.Equal([(false, 0), (false, 0)], _match.Each(() => (IsPoisoned(), Cat().StateManager.DamageCount)));

        PartyUnit Cat() => Netplay.Objects.Find(view)!.Object.Get<PartyUnit>()!;
        bool IsPoisoned() => Cat().StateManager.StatusEffectManager.StatusEffects.Any(effect => effect.Form!.id == Itch);
    }

    [Theory]
    [InlineData(MessageKey.HitStop)]
    [InlineData(MessageKey.SkillCutIn)]
    public void Repeated_hit_stops_and_cut_ins_do_not_stop_the_hosts_field(MessageKey key)
    {
        var start = Host.Do(() => Game.Current.Time.Game);
        for (var frame = 0; frame < 600; frame++)
        {
            // Sends one message per step, with cut-in slots running 3, 4, 5, 3 and so on, which
            // lie in the guest's half of the six slots.
            Guest.Do(() => Messages.ServeProperty(key, key == MessageKey.HitStop ? [] : [3 + frame % 3]));
            _match.Step();
        }
        // The field's own clock stands still during a stop, so its advance over the 600 steps
        // shows how much of the messages took effect.
        Assert.True(Host.Do(() => Game.Current.Time.Game) - start > 7);
    }

    [Fact]
    public void Skills_that_a_guest_launches_in_a_row_all_stop_the_hosts_field()
    {
        // Each launch waits for the previous cut-in to finish plus 0.4 seconds. At that pace a
        // limit on repeated cut-ins must not swallow any of the three.
        for (var launch = 0; launch < 3; launch++)
        {
            var hasFinished = false;
            Guest.Do(() => Battle.PlaySkillCutIn(slot: 3 + launch, () => hasFinished = true));
            _match.Run(1);
            Assert.True(Host.Do(() => Battle.CutinIsPlaying));
            _match.RunUntil(() => hasFinished);
            _match.Run(0.4);
        }
    }

    /// <summary>
    /// Has to run inside Do, since it creates the cat in the current member's battle. The slot must
    /// hold a character.
    /// </summary>
    private static PartyUnit AddCat(int slot) =>
        PartyUnit.Create(Battle.GetCharacter(slot)!.SpecForm, new Vector2(0, -1), slot, Vector2.Zero, useSkill: false)!;
}
