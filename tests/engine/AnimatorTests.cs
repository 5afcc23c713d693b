/*
 * Checks how an Animator plays the states of an XML controller on a tree of objects. The popup
 * tests share one controller text and the objects from Make, whose pose is deliberately not
 * neutral, so that values relative to the pose differ from absolute ones. Each of them loads the
 * content first, then plays states, lets game time run and compares exact values. The other tests
 * cover sprite tracks and the errors for invalid tracks.
 */
namespace Orvane.Tests;

public sealed class AnimatorTests
{
    /// <summary>
    /// A track without a part moves the animator's own object; the others find a child by name, so
    /// the part names must match those in Make.
    /// </summary>
    private const string Popup = """
        <Animator>
          <State name="Open">
            <Scale keys="0 0.5; 0.1 2"/>
            <Move part="Face" keys="0 0,10; 0.1 0,0"/>
            <Active part="Star" keys="0 false; 0.05 true"/>
          </State>
          <State name="Close"><Scale keys="0 1; 0.1 0"/></State>
          <State name="Blink" loop="true"><Turn part="Face" keys="0 0; 0.1 90"/></State>
        </Animator>
        """;

    [Fact]
    public void A_state_animates_named_parts_relative_to_their_pose_and_replaying_it_does_not_restart_it()
    {
        using var content = TestContent.Of(("animators/popup.xml", Popup));
        using var test = TestGame.With(content);
        var (animator, face, star) = Make(test);
        animator.Play("Open");
        // The first keys apply as soon as Play returns, before time runs: scale 3 * 0.5 = 1.5 and
        // height 5 + 10 = 15.
        Assert.Equal((1.5f, 15, false), (animator.Object.LocalScale.X, face.LocalPosition.Y, star.IsActive));

        test.Run(0.1);
        Assert.Equal((6, 5, true), (animator.Object.LocalScale.X, face.LocalPosition.Y, star.IsActive));
        animator.Play("Open");
        test.Run(0.1);
        // Two runs of 0.1 in a state 0.1 long give 2. A restart by the second Play would give 1.
        Assert.Equal(("Open", 2), (animator.State, Math.Round(animator.NormalizedTime, 6)));

        animator.Play("Close");
        // Close starts at 3 * 1, from the pose before any animation, and not from the 6 that Open
        // had reached.
        Assert.Equal(3, animator.Object.LocalScale.X);
        animator.Play("Blink", layer: 1);
        test.Run(0.05);
        // Halfway from 0 to 90 degrees. Layer 1 plays beside Close on the default layer.
        Assert.Equal(45, face.LocalAngle, 3);
        animator.Destroy();
        // Destroying the animator restores the pose; otherwise the half-finished Close and Blink
        // would leave a scale of 1.5 and an angle of 45.
        Assert.Equal((3, 0), (animator.Object.LocalScale.X, face.LocalAngle));
    }

    [Fact]
    public void Playing_a_missing_state_reports_it_as_finished()
    {
        using var content = TestContent.Of(("animators/popup.xml", Popup));
        using var test = TestGame.With(content);
        var (animator, _, _) = Make(test);
        animator.Play("Vanish");
        // No time has run, yet the state counts as past its end, so code that waits for the end of
        // a state doesn't wait forever.
        Assert.True(animator is { State: "Vanish", NormalizedTime: > 1 });
    }

    [Fact]
    public void Picture_tracks_change_the_sprites_of_canvas_and_world_pictures()
    {
        using var test = TestGame.Empty();
        var library = test.Game.Library;
        using var content = TestContent.Of(("animators/blink.xml", """
            <Animator><State name="Blink">
              <Picture part="a" keys="0 icons/coin; 0.1 icons/heart"/><Picture part="b" keys="0 icons/heart"/>
            </State></Animator>
            """));
        library.Add(content);
        var body = new GameObject("body");
        var (flat, world) = (new GameObject("a", body).Add<Picture>(), new GameObject("b", body).Add<WorldPicture>());
        var animator = body.Add<Animator>();
        animator.Controller = library.Load<AnimatorController>("blink");
        animator.Play("Blink");
        Assert.Equal(("icons/coin", "icons/heart"), (flat.Sprite!.Name, world.Sprite!.Name));
        test.Run(0.1);
        Assert.Equal("icons/heart", flat.Sprite.Name);
        animator.Stop();
        // Stopping puts back what the pictures had before Play, which here is no sprite.
        Assert.Equal((null, null), (flat.Sprite, world.Sprite));
    }

    [Theory]
    [InlineData("""<Fade keys="0 1"/>""", "A state has no <Fade>")]
    [InlineData("""<Active keys="0 false"/>""", "An animator can't switch its own object off")]
    [InlineData("""<Move keys="0 1,2; x 1,2"/>""", "\"x 1,2\" is no key of <Move>.")]
    [InlineData("""<Turn keys="0.2 1; 0.1 1"/>""", "The key at 0.1 is not later")]
    public void An_invalid_track_is_reported_with_its_line(string track, string reason)
    {
        using var content = TestContent.Of(("animators/popup.xml", $"<Animator>\n<State name=\"a\">\n{track}</State></Animator>"));
        using var test = TestGame.With(content);
        var fault = Assert.Throws<ContentException>(() => test.Game.Library.Find<AnimatorController>("popup"));
        Assert.Equal(3, fault.Line);
        Assert.StartsWith(reason, fault.Reason, StringComparison.Ordinal);
    }

    private static (Animator Animator, GameObject Face, GameObject Star) Make(TestGame test)
    {
        var body = new GameObject("body") { LocalScale = new(3) };
        var face = new GameObject("Face", body) { LocalPosition = new(0, 5, 0) };
        var star = new GameObject("Star", body);
        var animator = body.Add<Animator>();
        animator.Controller = test.Game.Library.Load<AnimatorController>("popup");
        return (animator, face, star);
    }
}
