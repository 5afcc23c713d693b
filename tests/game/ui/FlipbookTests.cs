/*
 * Tests the playing of character animations: completion callbacks, the queue of motions,
 * alternating motions, and reuse through the object pool. FlipbookAnimation sits on a root object
 * and plays the motions of the SpritePlayer below it, while test.Run advances the clock that ends
 * them. Play starts a motion at once and drops the queue, and Next adds to that queue. The last
 * theory checks the skins themselves for the names that code looks up as strings.
 */
namespace Orvane.Tests;

public sealed class FlipbookTests
{
    [Fact]
    public void A_completion_callback_is_invoked_exactly_once()
    {
        using var test = TestGame.Empty();
        var cat = Cat(test);
        var log = new List<string>();
        // The second Play interrupts this attack, and its callback still has to come, once. When
        // the second attack ends, its callback plays "damage", which also drops the queued "idle";
        // that is why "damage" is playing after 1.1 seconds.
        cat.Play("attack", () => log.Add("first"));
        cat.Play("attack", () => cat.Play("damage", () => log.Add("damaged")));
        cat.Next("idle", loop: true);
        test.Run(1.1);
        Assert.Equal(["first"], log);
        Assert.True(cat.IsPlay("damage"));
        test.Run(0.8);
        Assert.Equal(["first", "damaged"], log);

        // No time passes before the assertion, so both callbacks must come during Play itself:
        // "fly" isn't among the motions, and an idle that loops would never reach an end to
        // report.
        cat.Play("fly", () => log.Add("can't fly"));
        cat.Play("idle", loop: true, 1);
        cat.Play("idle", () => log.Add("idles for ever"));
        Assert.Equal(["first", "damaged", "can't fly", "idles for ever"], log);
    }

    [Fact]
    public void Queued_motions_play_in_order_until_Play_clears_the_queue()
    {
        using var test = TestGame.Empty();
        var cat = Cat(test);
        cat.Play("appear", loop: false, 1).Next("glad", loop: false).Next("idle", loop: true);
        test.Run(1.1);
        Assert.True(cat.IsPlay("glad"));
        test.Run(1.5);
        Assert.True(cat.IsPlay("idle"));

        // The second Play must remove the queued idle. If it stayed in the queue, it would be
        // running after two seconds.
        cat.Play("attack", loop: false, 1).Next("idle", loop: true).Play("attack", loop: false, 1);
        test.Run(2);
        Assert.False(cat.IsPlay("idle"));
        // A label is found by motion and name; -1 is the answer for an unknown label as well as
        // for an unknown motion.
        Assert.Equal(
            (9, -1, -1), (cat.GetLabelFrame("attack", "strike"), cat.GetLabelFrame("attack", "none"), cat.GetLabelFrame("fly", "strike")));
    }

    [Fact]
    public void Two_motions_alternate_until_the_cat_is_pressed()
    {
        using var test = TestGame.Empty();
        var cat = Cat(test);
        var walk = new FlipbookAnimation.AnimationParameter("walk", 2);
        var idle = new FlipbookAnimation.AnimationParameter("idle", 1);
        var log = new List<string>();
        // Starting with walk is fixed by startRandomly: false; the expected log depends on it.
        cat.PlayAlternately(walk, idle, param => log.Add(param.name), param => log.Add(param.name), startRandomly: false);
        test.Run(4);
        Assert.Equal(["walk", "idle", "walk"], log);
        cat.OnPressedParty();
        // Four more seconds would have been enough for another change, so an unchanged log means
        // that the press ended the alternation.
        test.Run(4);
        Assert.Equal(3, log.Count);
    }

    [Fact]
    public void A_pooled_character_is_reset_and_gets_its_skin_and_mirrored_cells()
    {
        using var test = TestGame.Empty();
        new GameObject("pool").Add<GameObjectPool>();
        var root = new GameObject("root");
        // Part 17 uses cell 0 facing one way and cell 2 when flipped, which the two cell checks
        // below read back.
        var reference = new FlipbookReference("unit_007") { flipperData = [new() { partId = 17, leftCellIdx = 0, rightCellIdx = 2 }] };
        var player = reference.Create(root)!;
        Assert.Equal("unit_007", player.Skin!.Name);
        // Leaves marks on the character before it is pooled: half opacity and a scale tween that
        // is still running. The value tween belongs to the root instead, which is not pooled.
        player.Opacity = 0.5f;
        Tween.Value(root.Get<FlipbookFlipper>()!, 1, 0, 9, Ease.Linear, _ => { });
        Tween.Scale(player.Object, new(5), 9);

        var flipper = root.Get<FlipbookFlipper>()!;
        Assert.Equal(0, player.Part(17).Cell);
        flipper.Flip(isReverse: true, isForce: false);
        Assert.Equal(2, player.Part(17).Cell);

        GameObjectPool.Destroy(player.Object);
        test.Step(2);
        reference.SetTexture("unit_001.png");
        // The reference has been used once, so its cache is cleared to let the new texture take
        // effect.
        reference.ClearCache();
        Assert.Same(player, reference.Create(root));
        test.Step();
        Assert.Equal((1, 1, "unit_001"), (player.Opacity, player.Object.LocalScale.X, player.Skin!.Name));
        // Resetting the character must stop its own tweens only; the one on the root goes on.
        Assert.True(Tween.IsRunningOn(root));
        Assert.Null(new FlipbookReference("unit_999").Create(root));
    }

    [Fact]
    public void After_a_character_is_replaced_the_new_one_plays()
    {
        using var test = TestGame.Empty();
        new GameObject("pool").Add<GameObjectPool>();
        var root = new GameObject("root");
        UIHelper.CreateDrRezo(root);
        // The old character is removed while the new one starts, and that removal must not stop
        // the new one. The three steps give it time to do so.
        UIHelper.CreateDrRezo(root, animation => animation.Play("idle", loop: true, 1));
        test.Step(3);
        Assert.True(Assert.Single(root.AllInChildren<SpritePlayer>()).IsPlaying);

        // Once the last character is gone, the animation on the root must not go on offering its
        // motions.
        GameObjectPool.Destroy(root.Children[0]);
        test.Step(2);
        Assert.False(root.Get<FlipbookAnimation>()!.Contains("idle"));
    }

    /// <summary>
    /// Motions, events and parts are lists separated by spaces. A name missing from a skin would
    /// otherwise show only when the game reaches that animation.
    /// </summary>
    [Theory]
    [InlineData("ball", "wait rotate rotate_shot", "", "")]
    [InlineData("battleStart", "battleStart", "ZoomEnd", "paper/StageNumber paper/StageName")]
    [InlineData("effBossAppear", "boss", "", "")]
    [InlineData("skillCutIn", "none fire water plant light dark", "", "eff/cat eff/box/skillNameText eff/box/skillDetailText")]
    [InlineData("bomb_yarn", "beam", "beam_hit", "")]
    [InlineData("rankup", "rankup", "", "rankMain/base/pos_nowRank rankMain/base/pos_nextRank text_apMaxUp text_friendMaxUp")]
    [InlineData("loginBonusStamp", "anime_1", "", "")]
    [InlineData("eff_unitEvolution", "play", "UnitEvolution", "eff/icons/iconPos01 eff/icons/iconPos05")]
    [InlineData("GachaBall", "idle rotate", "", "")]
    [InlineData("GachaAnimation", "start start_point idle idle_point shot_point shot_2 shot_3 shot_4 shot_5 ball10Appear",
        "", "balls/ball_01 balls/ball_11")]
    [InlineData("GachaAnimationResult", "star01 star02 star03 star04 star05 LimitOver", "UnitPlay UnitStatusAppear SkipFrame", "")]
    [InlineData("unit_001",
        "appear idle idle2 walk walk2 walk_angry attack damage glad magic magic_cast sp_combat ball amaze angry sad serious smile surprise",
        "action", "shade position_hp")]
    [InlineData("enemy_001", "appear idle walk attack damage special cleared suicide", "action", "shade position_hp")]
    public void Skins_have_the_motions_events_and_parts_that_the_code_names(string skin, string motions, string events, string parts)
    {
        using var test = TestGame.Empty();
        var player = test.Open(skin).Get<SpritePlayer>()!;
        Assert.DoesNotContain(motions.Split(' '), motion => player.IndexOf(motion) < 0);
        Assert.DoesNotContain(Words(events), text => !player.Skin!.Rig.HasEvent(text));
        Assert.DoesNotContain(Words(parts), part => player.Part(part) is null);

        // Splitting an empty string gives one empty word, which would be looked up as a name;
        // removing it lets a row leave events or parts blank.
        static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    private static FlipbookAnimation Cat(TestGame test)
    {
        var root = new GameObject("root");
        // The character is put below the root before FlipbookAnimation is added, so the component
        // finds it there.
        test.Open("unit_001").SetParent(root);
        return root.Add<FlipbookAnimation>();
    }
}
