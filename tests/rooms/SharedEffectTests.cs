/*
 * Checks that status effects, and the host's treasure bonus, turn out the same in both games of a
 * RoomMatch. Each game holds its own copy of a unit, so tests pass network view ids around, and
 * UnitOf and Find resolve them in whichever game is entered. A typical test starts play, creates
 * units in the game that controls them, causes an effect in one game and runs the clock before
 * comparing both. Records that the content lacks are added with Define before play starts.
 */
using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>Status effects that one player causes on a unit that another player's game controls.</summary>
public sealed class SharedEffectTests : IDisposable
{
    /// <summary>
    /// Effect ids are compared with Form.id in Find, and some are also loaded as StatusEffectForm
    /// records.
    /// </summary>
    private const int Itch = 201;
    private const int Daze = 204;
    private const int Cheer = 205;
    private const int DazingMagician = 13;

    private readonly RoomMatch _match = new(players: 2, select: () => [new Party(DazingMagician, level: 1)]);

    private RoomMember Guest => _match.Members[1];

    public void Dispose() => _match.Dispose();

    [Fact]
    public void The_hosts_treasures_strengthen_the_ship_for_everyone()
    {
        // Only the host gets the treasure, and before play starts, because the test examines the
        // status that the battle begins with.
        _match.Host.Do(() => GameData.Instance.TreasurePowers.Add(2).AddTreasure(new Treasure(4, TreasureRarityType.Gold)));
        _match.StartPlaying();

        // The call without arguments serves as the baseline: the battle's initial money has to
        // exceed it on the host and be equal in both games.
        var plain = _match.Host.Do(() => DefenseLineUnit.CalculateStatus().initialMoney);
        var initial = _match.Each(() => DefenseLineUnit.Instance!.Status!.initialMoney);
        Assert.True(initial[0] > plain);
        Assert.Equal(initial[0], initial[1]);
        // Current money may differ by up to 5, whereas the initial amounts above have to match
        // exactly.
        Assert.InRange(Guest.Do(() => Battle.Instance.Energy.Money) - _match.Host.Do(() => Battle.Instance.Energy.Money), -5, 5);
    }

    /// <summary>
    /// In the true case the cat loses all its life directly after shooting, with no time in
    /// between, so the effect has to start and end on the enemy without its caster.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_effect_of_a_guests_magic_starts_and_ends_on_the_hosts_enemy(bool isCatDefeated)
    {
        var enemy = StartWithEnemy();
        var magician = Guest.Do(() => PartyUnit.Create(
            new Party(DazingMagician).SpecForm, new Vector2(0, 1), slotId: 3, Vector2.Zero, useSkill: false)!);
        _match.Run(1);
        Guest.Do(() => magician.ShootMagic(magician));
        if (isCatDefeated)
            Guest.Do(() => magician.IncreaseLife(-magician.Life));

        // The effect has to be active in both games at the same moment, and afterwards absent from
        // both at the same moment.
        _match.RunUntil(() => _match.All(() => Find(enemy, Daze) is { IsActive: true }), seconds: 1);
        _match.RunUntil(() => _match.All(() => Find(enemy, Daze) is null), seconds: 2);
    }

    [Fact]
    public void An_effect_that_a_guest_renews_as_the_host_lets_it_expire_lasts_for_both()
    {
        var enemy = StartWithEnemy();
        Guest.Do(() => AddItch(enemy));
        _match.Run(1);
        // Stops as soon as the host has dropped the effect. The guest renews it at that moment,
        // when news of the expiry may still be on its way.
        _match.RunUntil(() => _match.Host.Do(() => Find(enemy, Itch) is null));

        Guest.Do(() => AddItch(enemy));
        _match.Run(1);
        Assert.Equal([true, true], _match.Each(() => Find(enemy, Itch) is { IsActive: true }));
        // Five more seconds exceed the renewed effect's duration, so a copy left behind in either
        // game would show up here.
        _match.Run(5);
        Assert.Equal([null, null], _match.Each(() => Find(enemy, Itch)));
    }

    /// <summary>The content has no launcher of this kind.</summary>
    [Theory]
    [InlineData("true")]
    [InlineData("false")]
    public void An_effect_that_magic_attaches_starts_for_both(string isSelfAttaching)
    {
        // The flag is a string because it is pasted into JSON as it stands; a bool would be
        // formatted as True or False, which JSON does not accept.
        Define("ShotLauncherForm", $"""
            "kind": "StatusEffectAttacher", "effects": [{Cheer}], "_selfAttaching": {isSelfAttaching}
            """);
        _match.StartPlaying();
        var (magician, flier) = (AddCat(y: 0), AddCat(y: 2));
        _match.Run(0.5);
        // The shot is fired in each game with the same id and the same two units.
        foreach (var member in _match.Members)
        {
            member.Do(() => Asset.Load<ShotLauncherForm>(900)!.Shoot(
                UnitOf(magician), UnitOf(flier), "id", default, 2, BoostProperties.Magic));
        }
        _match.Run(0.3);
        // A self-attaching launcher puts the effect on the shooter, the first unit passed to
        // Shoot; otherwise it goes to the second.
        var target = isSelfAttaching == "true" ? magician : flier;
        Assert.Equal([true, true], _match.Each(() => Find(target, Cheer) is { IsActive: true }));
    }

    /// <summary>The content has no cat with such an attack.</summary>
    [Fact]
    public void The_effects_of_a_special_attack_start_for_both()
    {
        Define("StatusEffectForm", $"""
            "kind": "SpecialCombat", "_effects": [{Cheer}], "_effectValues": [2]
            """);
        // The enemy's id is not needed; it is only there for the approaching cat to attack.
        StartWithEnemy();
        var cat = AddCat(y: 1, speed: 0.5f);
        Guest.Do(() => UnitOf(cat).AddStatusEffects(
            null, [Asset.Load<StatusEffectForm>(900)], 1, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.Start));
        _match.RunUntil(() => Guest.Do(() => Find(cat, Cheer) is { IsActive: true }));
        // The wait above watches the guest alone, so the host gets a little time to receive the
        // effect.
        _match.Run(0.3);
        Assert.Equal([true, true], _match.Each(() => Find(cat, Cheer) is { IsActive: true }));
    }

    /// <summary>The content has neither such enemies nor hazard walls.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_enemy_or_its_wall_applies_an_effect_once_to_the_cat_that_hits_it(bool isWall)
    {
        // Two records can share id 900 because the record type is part of the path. Both the
        // strike effect and the wall launcher lead to effect 901.
        Define("StatusEffectForm", """
            "kind": "StrikeAttacher", "_effects": [901]
            """);
        Define("ShotLauncherForm", """
            "kind": "PureLauncher", "shotPrefab": "shots/Ice", "hazardWall": true, "effects": [901], "hitInterval": 30, "duration": 20
            """);
        Define("StatusEffectForm", """
            "kind": "EnhanceLife", "overlapAuthority": "PermitAll"
            """, id: 901);
        var enemy = StartWithEnemy();
        // With a wall the list is empty, so the enemy carries no effect of its own and 901 can
        // only come from the wall. Without one, the loop below has no members and no wall is shot.
        _match.Host.Do(() => UnitOf(enemy).AddStatusEffects(
            null, isWall ? [] : [Asset.Load<StatusEffectForm>(900)], 1, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.Start));
        foreach (var member in isWall ? _match.Members : [])
        {
            member.Do(() => Asset.Load<ShotLauncherForm>(900)!.Shoot(
                UnitOf(enemy), null, "wall", new Vector3(0, 1.2f, 0), 5, BoostProperties.Magic));
        }
        _match.Run(0.3);
        var cat = AddCat(y: 1, speed: 0.5f);
        _match.RunUntil(() => Guest.Do(() => Find(cat, 901) is not null));
        _match.Run(0.5);
        // Counts the matches because Find stops at the first one and would hide a second
        // application.
        Assert.Equal([1, 1], _match.Each(() =>
            UnitOf(cat).UnitStateManager.StatusEffectManager.StatusEffects.Count(effect => effect.Form!.id == 901)));
    }

    [Fact]
    public void An_effect_of_a_cat_that_was_launched_in_the_same_frame_arrives()
    {
        _match.StartPlaying();
        var cat = AddCat(y: 0);
        _match.Run(0.5);
        // No time passes before this cat is used as the source of the effect, so the host cannot
        // know the cat yet when the effect is caused.
        var launched = AddCat(y: 2);
        Guest.Do(() => UnitOf(cat).AddStatusEffects(
            UnitOf(launched), [Asset.Load<StatusEffectForm>(Cheer)], 2, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.FinishedStrike));
        _match.Run(0.5);
        Assert.Equal([true, true], _match.Each(() => Find(cat, Cheer) is { IsActive: true }));
    }

    /// <summary>
    /// Fails if the entered game has no object with this id. Find therefore returns null only for a
    /// missing effect, not for a missing unit.
    /// </summary>
    private static Unit UnitOf(int viewId) => Netplay.Objects.Find(viewId)!.Object.Get<Unit>()!;

    private static StatusEffect? Find(int viewId, int effectId) =>
        UnitOf(viewId).UnitStateManager.StatusEffectManager.StatusEffects.FirstOrDefault(effect => effect.Form!.id == effectId);

    private static void AddItch(int viewId) => UnitOf(viewId).AddStatusEffects(
        null, [Asset.Load<StatusEffectForm>(Itch)], 0.01f, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.Start);

    /// <summary>Adds a record to both games.</summary>
    private void Define(string type, string fields, int id = 900)
    {
        // The fields are JSON members without outer braces. For example, type StatusEffectForm
        // with id 901 becomes records/StatusEffectForm.901.json, whose content starts with "id":
        // 901. Each game has its own library, so both receive the record.
        foreach (var member in _match.Members)
            member.Do(() => Game.Current.Library.Add(TestContent.Of(($"records/{type}.{id}.json", $"{{ \"id\": {id}, {fields} }}"))));
    }

    /// <returns>The view id of a cat that the guest controls.</returns>
    private int AddCat(float y, float speed = 0) => Guest.Do(() => PartyUnit.Create(
        new Party(DazingMagician).SpecForm, new Vector2(0, y), slotId: 3, Vector2.UnitY * speed, useSkill: false)!.NetplayView.ViewId);

    /// <returns>The view id of a sturdy enemy that the host controls.</returns>
    private int StartWithEnemy()
    {
        _match.StartPlaying();
        var viewId = _match.Host.Do(() =>
        {
            var enemy = EnemyUnit.Create(Asset.Load<EnemySpecForm>(1)!, 0, 3, level: 30, -1, 0, EnemyUnit.NoneParentViewId)!;
            enemy.StateManager.SetAppearing(false);
            return enemy.NetplayView.ViewId;
        });
        // Gives the enemy time to appear in the guest's game, where callers may look it up
        // straight away.
        _match.Run(0.5);
        return viewId;
    }
}
