using System.Numerics;

namespace Orvane.Tests;

public sealed class TweenTests
{
    [Fact]
    public void A_value_tween_starts_after_its_delay_and_reaches_its_target_before_the_end_callback()
    {
        using var test = TestGame.Empty();
        var owner = new GameObject("owner").Add<Owner>();
        var values = new List<float>();
        Tween.Value(owner, 2, 5, 0.05, Ease.OutExpo, values.Add, delay: 0.1, end: () => values.Add(-1));
        test.Run(0.08);
        Assert.Empty(values);
        test.Run(0.2);
        Assert.Equal(5, values.Count);
        Assert.Equal(2, values[0], 0.01f);
        Assert.Equal([5, -1], values[^2..]);
    }

    [Fact]
    public void A_new_tween_replaces_one_on_the_same_property_and_leaves_the_others()
    {
        using var test = TestGame.Empty();
        var owner = new GameObject("owner").Add<Owner>();
        var isOlderOver = false;
        Tween.Value(owner, 0, 1, 0.1, Ease.Linear, owner.Show, end: () => isOlderOver = true);
        Tween.Value(owner, 7, 8, 0.1, Ease.Linear, owner.Show);
        Tween.Move(owner.Object, new(9, 0, 0), 0.1);
        Tween.Move(owner.Object, new(3, 0, 0), 0.1);
        Tween.Scale(owner.Object, new(2), 0.1, from: new(4));
        Assert.Equal(4, owner.Object.LocalScale.X);
        test.Run(0.2);
        Assert.False(isOlderOver);
        Assert.Equal((8, 3, 2), (owner.Value, owner.Object.LocalPosition.X, owner.Object.LocalScale.X));
        Assert.False(Tween.IsRunningOn(owner.Object));
    }

    [Fact]
    public void A_tween_stops_silently_when_its_owner_or_callback_target_is_destroyed()
    {
        using var test = TestGame.Empty();
        var owner = new GameObject("owner").Add<Owner>();
        var other = new GameObject("other").Add<Owner>();
        Tween.Value(owner, 0, 1, 0.1, Ease.Linear, other.Show, end: other.End);
        Tween.Move(other.Object, Vector3.One, 0.1, end: owner.End);
        owner.Object.Destroy();
        test.Run(0.2);
        Assert.Equal((0, 0), (other.Value, other.Ends + owner.Ends));
        Assert.Equal(Vector3.Zero, other.Object.LocalPosition);
    }

    [Fact]
    public void Overlapping_shakes_leave_the_object_where_another_tween_moved_it()
    {
        using var test = TestGame.Empty();
        var target = new GameObject("target") { LocalPosition = new(0.1f, 0.2f, 0.3f) };
        Tween.Shake(target, 0.7f, 0.3f, 0.2, clock: Clock.Real);
        Tween.Shake(target, 0.4f, 0, 0.3, clock: Clock.Real);
        test.Game.Time.Scale = 0;
        test.Run(0.1);
        Assert.NotEqual(new(0.1f, 0.2f, 0.3f), target.LocalPosition);
        Tween.Move(target, new(5, 6, 7), 0.05, clock: Clock.Real);
        test.Run(0.3);
        Assert.Equal(new(5, 6, 7), target.LocalPosition);
    }

    [Theory]
    [InlineData(LoopType.Loop, new[] { 1f, 2, 3, 0, 1, 2, 3, 0 })]
    [InlineData(LoopType.PingPong, new[] { 1f, 2, 3, 4, 3, 2, 1, 0 })]
    public void Looping_tweens_skip_no_frame_at_the_loop_point(LoopType loop, float[] expected)
    {
        using var test = TestGame.Empty();
        var values = new List<float>();
        Tween.Value(
            new GameObject("owner").Add<Owner>(), 0, 4, 4 / 60.0, Ease.Linear, value => values.Add(MathF.Round(value, 3)), loop: loop);
        test.Step(8);
        Assert.Equal(expected, values);
    }

    [Fact]
    public void A_coroutine_can_wait_for_a_tween()
    {
        using var test = TestGame.Empty();
        var owner = new GameObject("owner").Add<Owner>();
        owner.Start(Body());
        test.Run(0.1);
        Assert.Equal((0.5f, 0), (owner.Value, owner.Ends));
        test.Run(0.2);
        Assert.Equal((1, 1), (owner.Value, owner.Ends));

        IEnumerator<Wait> Body()
        {
            yield return Tween.Value(owner, 0, 1, 0.2, Ease.Linear, owner.Show);
            owner.End();
        }
    }

    private sealed class Owner : Component
    {
        public float Value { get; private set; }
        public int Ends { get; private set; }

        public void Show(float value) => Value = value;
        public void End() => Ends++;
    }
}
