using Orvane.Battles;

namespace Orvane.Tests;

public sealed class UnitMotionTests
{
    [Fact]
    public void A_special_motion_is_not_interrupted_by_other_motions()
    {
        using var arena = new Arena();
        var view = Look(arena);
        var diary = new List<string>();
        Assert.True(view.PlaySpecialMotion("special", hit => diary.Add($"special {hit}"), () => diary.Add("end")));
        arena.Run(0.2);
        Assert.False(view.PlayAttackMotion(hit => diary.Add($"attack {hit}"), () => diary.Add("refused")));
        Assert.False(view.PlayIdleMotion());
        arena.Run(2.5);
        Assert.Equal(["refused", "special 0", "end"], diary);
    }

    [Fact]
    public void An_interrupted_attack_does_not_hit()
    {
        using var arena = new Arena();
        var view = Look(arena);
        var diary = new List<string>();
        view.PlayAttackMotion(hit => diary.Add($"attack {hit}"), () => diary.Add("attack ends"));
        arena.Run(0.2);
        view.PlaySpecialMotion("special", hit => diary.Add($"special {hit}"), () => diary.Add("special ends"));
        arena.Run(3);
        Assert.Equal(["special 0", "special ends", "attack ends"], diary);
    }

    /// <summary>A slime has no "sword dance" motion, and its "appear" motion has no hit event.</summary>
    [Theory]
    [InlineData("none", false)]
    [InlineData("sword dance", false)]
    [InlineData("appear", true)]
    public void Callbacks_run_even_when_the_motion_or_its_hit_event_is_missing(string motion, bool isPlayed)
    {
        using var arena = new Arena();
        var view = Look(arena);
        var diary = new List<string>();
        Assert.Equal(isPlayed, view.PlaySpecialMotion(motion, hit => diary.Add($"hit {hit}"), () => diary.Add("end")));
        Assert.Equal(isPlayed ? 0 : 2, diary.Count);
        arena.Run(2);
        Assert.Equal(["hit 0", "end"], diary);
    }

    /// <summary>Returns the view of an idle slime.</summary>
    private static FlipbookUnitController Look(Arena arena)
    {
        var enemy = arena.Add();
        enemy.Status.combatVelocity = 0;
        arena.Run(1.5);
        return (FlipbookUnitController)enemy.Controller;
    }
}
