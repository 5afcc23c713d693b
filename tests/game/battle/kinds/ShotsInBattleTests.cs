/*
 * Launches shots and shotless launchers from Arena's units and checks the life or position of
 * those they reach. Fire defines a launcher as record 900 and launches it at once, and the tests
 * then run the battle for as long as the shot needs. Shot templates, magic records and resistances
 * must be in place before the launch that uses them. The magic test goes another way: its launcher
 * belongs to a cat that stands in the path of a flying one.
 */
using Orvane.Battles;
using Orvane.Battles.Shots;

namespace Orvane.Tests;

/// <summary>Runs the kinds of launchers and shots that the content does not use.</summary>
public sealed class ShotsInBattleTests
{
    /// <summary>
    /// Ends in a comma so that a launcher's own fields can follow. The duration of 2.9 lets the
    /// shot end within the 3 seconds that the first theory watches, which its check for leftover
    /// shots relies on.
    /// </summary>
    private const string Attack = "'hitSquadType': 'Attack', 'hitInterval': 0.5, 'isKinematic': true, 'duration': 2.9, ";

    /// <summary>The shooter is at the origin with an enemy two units above it and one three units to its right.</summary>
    [Theory]
    [InlineData("'kind': 'SatelliteLauncher', 'shotPrefab': 'shots/Star', '_distance': 2, '_angularVelocity': 120, '_speed': 2", 2, 0)]
    [InlineData("'kind': 'PureLauncher', 'shotPrefab': 'shots/Storm'", 3, 3)]
    [InlineData("""
        'kind': 'MultiColliderLauncher', 'shotPrefab': 'shots/Empty', '_structures': [
          {'position': [0, 2], 'size': [1, 1], 'duration': 0.2},
          {'position': [3, 0], 'size': [1, 1], 'interval': 1, 'duration': 0.8}]
        """, 1, 2)]
    [InlineData("""
        'kind': 'BasicLauncher', 'shotPrefab': 'shots/Empty', 'colliderSize': [0.2, 2], 'colliderOffset': [0, 3], 'colliderTrigger': true,
        '_structures': [{'obsequence': true, 'firstAngle': 45, 'lastAngle': -130, 'rotationDuration': 1}]
        """, 1, 1)]
    public void A_shot_hits_the_enemies_in_its_way(string launcher, int upperHits, int rightHits)
    {
        using var arena = new Arena(cat: "'flippable': false");
        // Holds nothing but a body; the launchers that use it give the size and place of the
        // colliders themselves.
        Arena.DefineTemplate("shots/Empty", "<Body/>");
        Arena.DefineTemplate("shots/Storm", """<WholeAttackShot attackingCount="3" attackingDuration="0.5"/>""");
        var cat = arena.AddCat();
        var (upper, right) = (arena.AddEnemy(), arena.AddEnemy(x: 3, y: 0));
        Fire(cat, Attack + launcher);
        var losses = arena.Watch(3, upper, right);
        // In the last row the collider reaches from 2 to 4 units out (offset 3, length 2). Its
        // turn from 45 to -130 degrees takes it past the upper enemy and the right one, so each is
        // hit once.
        Assert.Equal((upperHits, rightHits), (losses[0].Count, losses[1].Count));
        Assert.All(losses.SelectMany(hits => hits), damage => Duel.AssertAbout(100, damage));
        Assert.Empty(Shot.Shots);
    }

    /// <summary>Both cats have 500 life. Effect 317 multiplies the full life.</summary>
    [Theory]
    [InlineData("'kind': 'SelfHeal'", 600, 500)]
    [InlineData("'kind': 'ElementHeal', 'elementType': 'Fire'", 500, 600)]
    [InlineData("'kind': 'ElementHeal', 'elementType': 'Water'", 500, 500)]
    [InlineData("'kind': 'StatusEffectAttacher', '_selfAttaching': true, 'effects': [317]", 99_500, 500)]
    public void A_launcher_without_a_shot_helps_the_right_cat(string launcher, int ownLife, int friendLife)
    {
        using var arena = new Arena(cat: "'elementType': 'Fire'");
        var (cat, friend) = (arena.AddCat(), arena.AddCat(x: 3));
        // Both cats drop from 1000 to 500, which leaves room for a heal of 100 to show.
        cat.IncreaseLife(-500);
        friend.IncreaseLife(-500);
        Fire(cat, launcher);
        // No frame runs after Fire, so the help must arrive with the launch itself. Effect 317 at
        // value 100 raises the full life to 100,000, and the cat keeps its loss of 500: 99,500.
        Assert.Equal((ownLife, friendLife), (cat.Life, friend.Life));
    }

    [Fact]
    public void A_magic_attaches_its_effect_to_the_cat_that_flies_by()
    {
        using var arena = new Arena(cat: "'_magic': 900, 'magicCount': 1");
        Arena.Define<ShotLauncherForm>(Arena.Id, "'kind': 'StatusEffectAttacher', 'effects': [301]");
        Arena.Define<MagicForm>(Arena.Id, "'_launchers': [900], '_values': [2]");
        // This cat stands at the origin, between the launch point at y = -2 and the enemy at y =
        // 3. The launched cat therefore passes it before striking, and its strike of 300 is
        // doubled by the magic's value of 2.
        arena.AddCat();
        var enemy = arena.AddEnemy(y: 3);
        Duel.AssertAbout(600, Duel.Play(arena, Arena.Launch(), enemy, Duel.Measure.Strike));
    }

    [Fact]
    public void A_curing_shot_ends_a_friends_poison()
    {
        using var arena = new Arena();
        var (cat, friend) = (arena.AddCat(), arena.AddCat(x: 3));
        Arena.Apply(friend, Asset.Load<StatusEffectForm>(201)!, 10);
        arena.Run(1.5);
        Fire(cat, "'kind': 'PureLauncher', 'shotPrefab': 'shots/Whole', 'hitSquadType': 'CurePoison', 'duration': 1");
        arena.Run(3);
        // The poison takes 10 once before the cure. Without the cure, more would be lost during
        // the last three seconds.
        Assert.Equal(990, friend.Life);
    }

    [Theory]
    [InlineData(false, 1.25f)]
    [InlineData(true, 3)]
    public void A_magnet_pulls_the_cats_that_do_not_resist_it(bool resists, float distance)
    {
        using var arena = new Arena();
        Arena.DefineTemplate("shots/Magnet", "<MagnetShot/>");
        // They start 3 apart, so a cat that resists must still be at 3 after two seconds.
        var (cat, enemy) = (arena.AddCat(x: 3, y: 2), arena.AddEnemy());
        if (resists)
            Arena.Apply(cat, Arena.Define<StatusEffectForm>(Arena.Id, "'kind': 'HasAntiMagnet'"));
        Fire(enemy, "'kind': 'BasicLauncher', 'shotPrefab': 'shots/Magnet', '_structures': [{}]");
        arena.Run(2);
        Assert.Equal(distance, (cat.Body.Position - enemy.Body.Position).Length(), 0.1f);
    }

    /// <summary>Ability 10 protects from hazard walls.</summary>
    [Theory]
    [InlineData("", 900)]
    [InlineData("'_abilities': [10]", 1000)]
    public void A_hazard_wall_hurts_a_cat_that_flies_through_it(string abilities, int life)
    {
        using var arena = new Arena(cat: abilities);
        // Stands beside the enemy, close to the wall, and must keep its full life because it is
        // not flying.
        var landed = arena.AddCat(x: 0.7f);
        Fire(arena.AddEnemy(), Attack + "'kind': 'PureLauncher', 'shotPrefab': 'shots/Ice', 'hazardWall': true");
        var cat = Arena.Launch();
        arena.StrikeAndLand(cat);
        // This enemy has no attack, so the missing 100 can only come from the wall.
        Assert.Equal((life, 1000), (cat.Life, landed.Life));
    }

    /// <summary>
    /// A second call in the same test would define record 900 anew.
    /// </summary>
    private static void Fire(Unit unit, string launcher) =>
        unit.UnitNetplayController.LaunchShots([Arena.Define<ShotLauncherForm>(Arena.Id, launcher)], 100, BoostProperties.Magic);
}
