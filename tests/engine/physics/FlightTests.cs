using System.Numerics;

namespace Orvane.Tests;

public sealed class FlightTests
{
    [Theory]
    [InlineData(10, 5)]
    [InlineData(40, 12)]
    [InlineData(60, 30)]
    public void A_body_travels_the_distance_that_its_drag_was_computed_for(float speed, float length)
    {
        using var test = PhysicsScene.Create();
        var body = PhysicsScene.Ball(default, velocity: new(0, speed));
        body.Drag = (speed - Physics.MaxLinearCorrection) / length;
        test.RunUntil(() => body.Velocity.Length() <= 0.5f);
        Assert.InRange(body.Position.Y, length * 0.95f, length);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(30)]
    [InlineData(100)]
    public void A_fast_body_bounces_between_thin_walls_and_keeps_its_speed(float speed)
    {
        using var test = PhysicsScene.Create();
        PhysicsScene.Wall(new(-4, 0), new(0.1f, 40));
        PhysicsScene.Wall(new(4, 0), new(0.1f, 40));
        var body = PhysicsScene.Ball(default, velocity: new(speed, 1));
        for (var i = 0; i < 300; i++)
        {
            test.Step();
            Assert.InRange(body.Position.X, -3.8f, 3.8f);
        }
        Assert.Equal(speed, MathF.Abs(body.Velocity.X), 0.01f);
        Assert.Equal(1, body.Velocity.Y, 0.01f);
    }

    [Fact]
    public void A_bounce_mirrors_the_angle_of_incidence()
    {
        using var test = PhysicsScene.Create();
        PhysicsScene.Wall(new(0, 10), new(40, 1));
        var body = PhysicsScene.Ball(default, velocity: new(12, 12));
        test.Run(1.5);
        Assert.Equal(12, body.Velocity.X, 0.01f);
        Assert.Equal(-12, body.Velocity.Y, 0.01f);
        // The mirrored position: the ball's centre turns one radius (0.25) before the wall.
        Assert.Equal(18, body.Position.X, 0.15f);
        Assert.Equal(2 * 9.25f - 18, body.Position.Y, 0.15f);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(100)]
    public void A_piercing_flight_touches_each_of_three_bodies_once(float speed)
    {
        using var test = PhysicsScene.Create();
        var targets = new[] { 4f, 5, 9 }.Select(y => PhysicsScene.Ball(new(0.1f, y), isTrigger: true).Object.Add<Listener>()).ToArray();
        var body = PhysicsScene.Ball(default, velocity: new(0, speed));
        var listener = body.Object.Add<Listener>();
        test.Run(2);
        Assert.Equal(speed, body.Velocity.Y);
        Assert.Equal(targets.Select(target => target.Object), listener.Entered);
        Assert.Equal(targets.Select(target => target.Object), listener.Left);
        Assert.All(targets, target => Assert.Equal([body.Object], target.Entered));
    }

    [Fact]
    public void A_heavy_body_pushes_a_light_one_and_is_not_pushed()
    {
        using var test = PhysicsScene.Create();
        var heavy = PhysicsScene.Ball(default);
        var light = PhysicsScene.Ball(new(0, -1));
        heavy.Mass = 1_000_000;
        for (var i = 0; i < 100; i++)
        {
            heavy.MoveTo(heavy.Position + new Vector2(0, -0.02f));
            test.Game.Step(Time.StepLength);
        }
        Assert.Equal(-2, heavy.Position.Y, 0.001f);
        Assert.InRange(light.Position.Y, -3, -2.45f);
    }

    [Fact]
    public void A_kinematic_body_is_moved_only_by_its_velocity_and_MoveTo()
    {
        using var test = PhysicsScene.Create();
        PhysicsScene.Wall(new(0, 3), new(10, 1));
        var kinematic = PhysicsScene.Ball(default);
        kinematic.IsKinematic = true;
        kinematic.Drag = 5;
        var thrown = PhysicsScene.Ball(new(-3, 0), velocity: new(10, 0));
        kinematic.AddForce(new(0, 100));
        kinematic.Push(new(0, 100));
        test.Run(1);
        Assert.Equal(default, kinematic.Position);
        Assert.True(thrown.Velocity.X < 0, "The dynamic body should have bounced back.");

        kinematic.Velocity = new(0, 4);
        test.Run(1);
        Assert.Equal(4, kinematic.Position.Y, 0.1f);
        kinematic.Velocity = default;
        kinematic.MoveTo(new(7, 7));
        test.Run(0.1);
        Assert.Equal(new Vector2(7, 7), kinematic.Position);
    }

    [Fact]
    public void A_force_applies_for_one_step()
    {
        using var test = PhysicsScene.Create();
        var body = PhysicsScene.Ball(default);
        body.Mass = 2;
        body.AddForce(new(100, 0));
        test.Run(1);
        Assert.Equal(1, body.Velocity.X, 0.001f);
        body.Push(new(-4, 0));
        Assert.Equal(-1, body.Velocity.X, 0.001f);
    }
}
