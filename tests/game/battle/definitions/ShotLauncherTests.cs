/*
 * Fires launchers of several kinds from a fake unit and inspects the shots or the changes to the
 * units. The Shoot helper turns a few JSON fields into a launcher record and fires it, and Shots
 * collects what is then in the scene. Delayed shots appear only while the field runs, so the tests
 * look both before and after Run.
 */
using System.Numerics;
using Orvane.Battles;
using Orvane.Battles.Shots;
using static Orvane.BoostProperties;

namespace Orvane.Tests;

public sealed class ShotLauncherTests
{
    /// <summary>
    /// Four shots are 90 degrees apart and the first one goes along +X. Flipping the unit reverses
    /// the turning direction, so a flipped clockwise launcher matches an unflipped anticlockwise
    /// one.
    /// </summary>
    [Theory]
    [InlineData("Anticlockwise", false, "10,0 0,10 -10,0 0,-10")]
    [InlineData("Clockwise", false, "10,0 0,-10 -10,0 0,10")]
    [InlineData("Clockwise", true, "10,0 0,10 -10,0 0,-10")]
    public void A_direction_launcher_fires_evenly_spaced_shots_in_the_configured_order(string order, bool isFlipped, string velocities)
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        cat.Controller.Flip(isFlipped);
        Shoot(cat,
            $"""
            "kind": "DirectionLauncher", "_shotCount": 4, "_velocity": 10, "_interval": 0.1, "_generationOrder": "{order}"
            """);
        // The first shot leaves at once. The other three follow 0.1 apart, so running for 0.5
        // covers them with time to spare.
        Assert.Single(Shots<Shot>(field));
        field.Run(0.5);
        Assert.Equal(
            velocities,
            string.Join(' ', Shots<Shot>(field).Select(shot => $"{Round(shot.Body.Velocity.X)},{Round(shot.Body.Velocity.Y)}")));
        Assert.Equal(["x0", "x1", "x2", "x3"], Shots<Shot>(field).Select(shot => shot.Id).Order());
    }

    [Fact]
    public void Each_shot_is_delayed_by_its_own_interval_except_the_first()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        // The first interval of 9 must be ignored, or no shot would exist yet. The second shot
        // waits 0.5, and the third has no interval, so both are there by 0.55 but not at 0.45.
        Shoot(cat, """ "kind": "BasicLauncher", "_structures": [{ "interval": 9, "firstAngle": 30 }, { "interval": 0.5 }, {}] """);
        Assert.Equal(30, Assert.Single(Shots<BasicShot>(field)).Object.LocalAngle, 3);
        field.Run(0.45);
        Assert.Single(Shots<BasicShot>(field));
        field.Run(0.1);
        Assert.Equal(["x0", "x1", "x2"], Shots<BasicShot>(field).Select(shot => shot.Id));
    }

    [Fact]
    public void Shots_take_their_collider_element_and_parent_from_the_launcher_record()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party, x: 1, y: 2);
        cat.Status.elementType = ElementType.Dark;
        // Both a box size and a radius are given, and the shot is expected to carry a box
        // collider.
        Shoot(cat,
            """ "kind": "PureLauncher", "colliderSize": [2, 1], "colliderRadius": 3, "colliderOffset": [0, 1], "isKinematic": true """);
        // With validElementType set, the record's own element replaces the Dark of the unit. The
        // parentType makes the shot a child of the unit instead of the field root.
        Shoot(cat,
            """ "kind": "SatelliteLauncher", "_distance": 2, "validElementType": true, "elementType": "Fire", "parentType": "Unit" """);
        var shots = Shots<Shot>(field);
        // The satellite was fired second but comes first in the list, which follows the object
        // tree and not the firing order.
        Assert.Equal([ElementType.Fire, ElementType.Dark], shots.Select(shot => shot.elementType));
        Assert.Equal((cat.Object, field.Root), (shots[0].Object.Parent, shots[1].Object.Parent));
        // The satellite stays at the requested (5, 5, 0) although its parent stands at (1, 2), so
        // the launch position is not relative to the parent.
        Assert.Equal((2, new Vector3(5, 5, 0)), (((SatelliteShot)shots[0]).Distance, shots[0].Object.Position));
        Assert.Equal(
            (true, new Vector2(2, 1), new Vector2(0, 1)),
            (shots[1].Body.IsKinematic, shots[1].Object.Get<BoxCollider>()!.Size, shots[1].Object.Get<BoxCollider>()!.Offset));
    }

    [Fact]
    public void Heal_and_attach_launchers_affect_the_right_units()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        var (wet, dry) = (field.Add(CharacterType.Party), field.Add(CharacterType.Party));
        wet.Status.elementType = ElementType.Water;
        // Units start with 1000 life, so each one is left with 500 and has room to be healed.
        foreach (var unit in field.Units)
            unit.IncreaseLife(-500);
        Shoot(cat, """ "kind": "ElementHeal", "elementType": "Water" """, value: 0.1f);
        Shoot(cat, """ "kind": "SelfHeal" """, value: 20);
        // The value 0.1 heals a tenth of the full 1000, giving 600, while 20 is added as a plain
        // amount, giving 520.
        Assert.Equal([520, 600, 500], field.Units.Select(unit => unit.Life));

        Shoot(cat, """ "kind": "StatusEffectAttacher", "effects": [105] """, striker: dry);
        Shoot(cat, """ "kind": "StatusEffectAttacher", "effects": [105] """);
        Shoot(cat, """ "kind": "StatusEffectAttacher", "effects": [106], "_selfAttaching": true """, striker: dry);
        // The wet unit is neither shooter nor striker in these calls, so it must end up without an
        // option.
        Assert.Equal(
            [UnitStatus.BitOptions.AntiKnockback, UnitStatus.BitOptions.None, UnitStatus.BitOptions.AntiPause],
            field.Units.Select(unit => unit.Status.bitOptions));
    }

    /// <summary>
    /// Levels count from 1 and are held within the list of three values: level 0 uses the first
    /// value and level 5 the last.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(1, 10)]
    [InlineData(2, 20.5f)]
    [InlineData(5, 30)]
    public void Magic_value_follows_the_magic_level(int level, float value)
    {
        using var field = new FakeBattle();
        var magic = FakeBattle.Record<MagicForm>("""{ "id": 999, "displayName": "星", "_values": [10, 20.5, 30], "_launchers": [40] }""");
        Assert.Equal((value, $"星 Lv.{level}"), (magic.GetValue(level), magic.GetDisplayName(level)));

        var cat = field.Add(CharacterType.Party);
        cat.Status.magicLevel = level;
        magic.Shoot(cat, null, "x", default);
        Assert.All(Shots<Shot>(field), shot => Assert.Equal((value, Magic), (shot.Value, shot.property)));
        // The count comes from launcher 40 in the content, so editing that record can break this
        // test.
        Assert.Equal(6, Shots<Shot>(field).Count);
    }

    /// <summary>
    /// The form is a list of JSON fields without braces, because it is placed inside an object that
    /// already has an id and a prefab. Shots get ids made of "x" and their index.
    /// </summary>
    private static void Shoot(FakeUnit unit, string form, float value = 1, IUnit? striker = null) =>
        FakeBattle.Record<ShotLauncherForm>($$"""{ "id": 999, "shotPrefab": "shots/Star.prefab", {{form}} }""")
            .Shoot(unit, striker, "x", new(5, 5, 0), value, Magic);

    /// <summary>
    /// The search starts at the root, so it also finds shots parented to a unit.
    /// </summary>
    private static List<T> Shots<T>(FakeBattle field)
        where T : Shot => field.Root.AllInChildren<T>();

    private static int Round(float value) => (int)MathF.Round(value);
}
