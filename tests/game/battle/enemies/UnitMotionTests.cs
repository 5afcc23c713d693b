/*
 * Checks the motions of an enemy's view and the callbacks they promise: a hit callback at the hit
 * event and an end callback when the motion is over. The motion tests collect callbacks in a list,
 * so they verify the order as well as the number of calls. AddIdleEnemyView gives them an enemy
 * standing still, and the outline test uses an Arena with cats instead.
 */
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class UnitMotionTests
{
    [Fact]
    public void A_special_motion_is_not_interrupted_by_other_motions()
    {
        using var battle = new ScriptedBattle();
        var view = AddIdleEnemyView(battle);
        var calls = new List<string>();
        Assert.True(view.PlaySpecialMotion("special", hit => calls.Add($"special {hit}"), () => calls.Add("end")));
        battle.Run(0.2);
        // A refused motion returns false and runs its end callback at once but never its hit
        // callback, so a caller waiting for the end is not left hanging.
        Assert.False(view.PlayAttackMotion(hit => calls.Add($"attack {hit}"), () => calls.Add("refused")));
        Assert.False(view.PlayIdleMotion());
        battle.Run(2.5);
        Assert.Equal(["refused", "special 0", "end"], calls);
    }

    [Fact]
    public void An_interrupted_attack_does_not_hit()
    {
        using var battle = new ScriptedBattle();
        var view = AddIdleEnemyView(battle);
        var calls = new List<string>();
        view.PlayAttackMotion(hit => calls.Add($"attack {hit}"), () => calls.Add("attack ends"));
        // Short enough that the attack has not reached its hit event yet.
        battle.Run(0.2);
        view.PlaySpecialMotion("special", hit => calls.Add($"special {hit}"), () => calls.Add("special ends"));
        battle.Run(3);
        // The attack loses its hit but not its end callback, which comes only after the special
        // motion has ended.
        Assert.Equal(["special 0", "special ends", "attack ends"], calls);
    }

    /// <summary>A slime has no "sword dance" motion, and its "appear" motion has no hit event.</summary>
    [Theory]
    [InlineData("none", false)]
    [InlineData("sword dance", false)]
    [InlineData("appear", true)]
    public void Callbacks_run_even_when_the_motion_or_its_hit_event_is_missing(string motion, bool isPlayed)
    {
        using var battle = new ScriptedBattle();
        var view = AddIdleEnemyView(battle);
        var calls = new List<string>();
        Assert.Equal(isPlayed, view.PlaySpecialMotion(motion, hit => calls.Add($"hit {hit}"), () => calls.Add("end")));
        // For a motion that cannot play, both callbacks have already run when the call returns.
        // For one that plays, they come later.
        Assert.Equal(isPlayed ? 0 : 2, calls.Count);
        battle.Run(2);
        // The appear motion has no hit event, yet hit 0 is still reported, and before the end.
        Assert.Equal(["hit 0", "end"], calls);
    }

    [Fact]
    public void An_enemy_is_outlined_while_several_cats_surround_it()
    {
        using var arena = new Arena();
        var enemy = arena.AddEnemy(y: 1);
        var outline = enemy.Object.Get<CrowdOutline>()!.Outline!;
        arena.AddCat(x: -0.5f);
        Assert.False(outline.IsEnabled);
        // Two cats are enough for the outline. Removing one of them turns it off again.
        var second = arena.AddCat(x: 0.5f);
        arena.Run(0.5);
        Assert.Equal((true, 1), (outline.IsEnabled, outline.Color.A));
        second.Object.Destroy();
        arena.Run(0.5);
        Assert.False(outline.IsEnabled);
    }

    /// <summary>Returns the view of an idle slime.</summary>
    private static FlipbookUnitController AddIdleEnemyView(ScriptedBattle battle)
    {
        var enemy = battle.Add();
        // Without a velocity the enemy stays in place, so no walking motion gets in the way.
        enemy.Status.combatVelocity = 0;
        // Gives the enemy time to settle into its idle motion before the view is used.
        battle.Run(1.5);
        return (FlipbookUnitController)enemy.Controller;
    }
}
