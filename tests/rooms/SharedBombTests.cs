/*
 * Checks battle state that two games have to agree on: bomb, camera shake, dropped items and
 * money. The constructor loads the first scene in both games, lets _master create the room and
 * _guest join it, and then opens a battle in each. Tests act in one or both games through Do, run
 * the clock so that messages can cross, and then compare what the games show.
 */
using System.Numerics;
using Orvane.Apps;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>The bomb, combos, items and kill money in a real battle of two players.</summary>
public sealed class SharedBombTests : RoomTest
{
    private readonly TestPlayer _master;
    private readonly TestPlayer _guest;

    public SharedBombTests()
        : base(() => TestGame.Empty())
    {
        (_master, _guest) = (AddPlayer(), AddPlayer());
        foreach (var player in Players)
            player.Do(() => Game.Current.Scene.Load(FirstScene.Build));
        Run(0.05);
        _master.Create("room", []);
        _guest.Join("room");
        foreach (var player in Players)
            player.Do(() => OpenBattle(isMaster: player == _master));
        // Six seconds let both battles reach play; the check below stops a test early if one has
        // not.
        Run(6);
        Assert.All(Players, player => Assert.True(player.Do(() => Battle.Instance.IsPlay)));
    }

    /// <summary>
    /// Looked up anew on each access, so it belongs to whichever game is entered and has to be read
    /// inside Do.
    /// </summary>
    private static BattleEnergy Energy => Battle.Instance.Energy;

    [Fact]
    public void Two_players_pressing_the_bomb_fire_it_once_for_both()
    {
        var viewId = _master.Do(() =>
        {
            Energy.SetInitialBombRate(1);
            Energy.SyncInitialBombRate();
            return EnemyUnit.Create(Asset.Load<EnemySpecForm>(1)!, 0, 1, level: 30, -1, 0, EnemyUnit.NoneParentViewId)!.NetplayView.ViewId;
        });
        // The guest needs this time to receive the charge and the enemy, both of which were set up
        // in the master's game only.
        Run(0.3);
        // No time passes between the two presses, so neither game can have heard of the other's
        // press when it handles its own.
        _guest.Do(() => Energy.OnPressBombButton());
        _master.Do(() => Energy.OnPressBombButton());
        Run(1);
        Assert.All(Players, player => Assert.True(player.Do(() => Battle.Instance.BombEffect.IsPlaying && Battle.Instance.IsPause)));
        Run(2.5);
        Assert.All(Players, player => player.Do(() =>
        {
            // The range is 1500 give or take 10%. Damage applied twice would come to at least 2700
            // and fail.
            Assert.InRange(Netplay.Objects.Find(viewId)!.Object.Get<EnemyUnit>()!.DamageCount, 1350, 1650);
            Assert.Equal(0, Energy.BombChargeRate, 0.03f);
            Assert.False(Battle.Instance.IsPause);
        }));
    }

    [Fact]
    public void A_shake_moves_the_camera_of_a_player_who_has_not_caused_one_yet()
    {
        // Only the master shakes. The guest's camera has to leave this position within 0.3 seconds
        // and be back on it exactly after another 0.5.
        var rest = _guest.Do(() => Camera.Main!.Object.Position);
        _master.Do(() => IBattle.Instance.ShakeCamera());
        Run(0.3);
        Assert.NotEqual(rest, _guest.Do(() => Camera.Main!.Object.Position));
        Run(0.5);
        Assert.Equal(rest, _guest.Do(() => Camera.Main!.Object.Position));
    }

    [Fact]
    public void A_guests_combo_makes_the_master_drop_an_item_that_the_guest_can_collect()
    {
        // Life is lowered first, so that collecting the heal has a visible result in the final
        // check.
        _master.Do(() => DefenseLineUnit.Instance!.IncreaseLife(-1000));
        _guest.Do(() => Battle.Instance.IncreaseStrikeAttackHit(45));
        Run(1.4);
        _guest.Do(() =>
        {
            // Single also proves that exactly one heal reached the guest. The cat starts one unit
            // below it and moves up into it.
            var below = Assert.Single(Heals()).Position.AsVector2() - Vector2.UnitY;
            PartyUnit.Create(Energy.GetCharacter(3)!.SpecForm, below, slotId: 3, Vector2.UnitY * 0.1f, useSkill: false);
        });
        Run(0.6);
        Assert.All(Players, player => Assert.Equal((3800, 0), player.Do(() => (DefenseLineUnit.Instance!.Life, Heals().Count()))));

        // Lazy, and bound to the entered game when enumerated, so callers consume it inside Do. It
        // looks only at direct children of the field.
        static IEnumerable<GameObject> Heals() =>
            IBattle.Instance.Field.Children.Where(child => child.Get<Battles.Items.Heal>() is not null);
    }

    [Fact]
    public void An_items_effect_is_shown_to_the_others_although_a_newer_item_of_its_kind_is_gone()
    {
        // ToArray creates both items here, inside the master's game; a lazy query would create
        // them later, and again on each enumeration. The second item is then destroyed and the
        // guest collects the first.
        var items = _master.Do(() => new[] { 1, 2 }.Select(_ => Netplay.Objects.Instantiate(
            Battles.Items.Heal.TemplatePath, new Vector3(0, 3, 0), Quaternion.Identity)!.Get<NetplayView>()!).ToArray());
        Run(0.3);
        _master.Do(() => Netplay.Objects.Destroy(items[1]));
        Run(0.3);
        _guest.Do(() => PartyUnit.Create(Energy.GetCharacter(3)!.SpecForm, new(0, 2), slotId: 3, Vector2.UnitY * 0.1f, useSkill: false));
        Run(0.6);
        Assert.All(Players, player => Assert.NotNull(player.Do(() => IBattle.Instance.Field.InChildren<Battles.Items.HpBarCharge>())));
    }

    /// <summary>Each of two players gets 100 x 1.4 / 2.</summary>
    [Fact]
    public void Kill_money_is_shared_between_the_players()
    {
        foreach (var player in Players)
        {
            player.Do(() =>
            {
                Energy.isStarted = false;
                // Starting from zero makes the final balance equal to what was credited during the
                // run.
                Energy.SetMoney(0, immediately: true);
                Energy.IncreaseMoney(100, default);
            });
        }
        Run(2.5);
        Assert.All(Players, player => Assert.Equal(70, player.Do(() => Energy.Money)));
    }

    /// <summary>
    /// Both games get the same ship and parties; only the master flag differs. It must run inside
    /// Do, since it uses the current game.
    /// </summary>
    private static void OpenBattle(bool isMaster)
    {
        Game.Current.Scene.Find<MainController>()?.StopRoutines();
        var parameter = new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(1) },
            sharedProperty = new() { ship = new Ship(1), parties = new() { [0] = [new Party(1)], [1] = [new Party(7)] } },
            battleMode = BattleMode.Multi,
            IsMasterClient = isMaster,
        };
        Frameworks.Controller.Create<BattleController>(parameter);
    }
}
