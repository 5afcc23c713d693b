using System.Numerics;

namespace Orvane.Tests;

public sealed class ContactTests
{
    private static readonly Action<Body>[] Removals =
    [
        body => body.Object.Destroy(),
        body => body.Object.ActiveSelf = false,
        body => body.Object.Get<Collider>()!.IsEnabled = false,
        body => body.Object.Get<Collider>()!.Destroy(),
        body => body.Object.Parent!.Destroy(),
    ];

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Removing_a_collider_ends_its_contacts_immediately(int removal)
    {
        using var test = PhysicsScene.Create();
        var watcher = PhysicsScene.Ball(default, radius: 2, isTrigger: true).Object.Add<Listener>();
        var target = new GameObject("target", new GameObject("parent")).Add<Body>();
        target.Object.Add<CircleCollider>();
        test.Run(0.1);
        Assert.Equal([target.Object], watcher.Entered);
        Assert.True(watcher.Stays > 1);
        Assert.Empty(watcher.Left);

        Removals[removal](target);
        Assert.Equal([target.Object], watcher.Left);
        test.Run(0.1);
        Assert.Single(watcher.Left);
    }

    /// <summary>The trigger is a 2 × 2 box at the origin; the other collider is a box of that size or a circle of radius 1.</summary>
    [Theory]
    [InlineData(false, 1.9f, 1.9f, 0, true)]
    [InlineData(false, 2.1f, 0, 0, false)]
    [InlineData(false, 2.3f, 0, 45, true)]
    [InlineData(false, 1.8f, 1.8f, 45, false)]
    [InlineData(true, 1.6f, 1.6f, 0, true)]
    [InlineData(true, 1.8f, 1.8f, 0, false)]
    public void A_trigger_reports_only_true_overlaps(bool isCircle, float x, float y, float angle, bool overlaps)
    {
        using var test = PhysicsScene.Create();
        PhysicsScene.Wall(default, new(2, 2)).IsTrigger = true;
        var other = new GameObject("other") { LocalPosition = new(x, y, 0), LocalAngle = angle };
        other.Add<Body>();
        if (isCircle)
            other.Add<CircleCollider>().Radius = 1;
        else
            other.Add<BoxCollider>().Size = new(2, 2);
        var listener = other.Add<Listener>();
        test.Run(0.1);
        Assert.Equal(overlaps ? 1 : 0, listener.Entered.Count);
    }

    [Fact]
    public void Lasting_trigger_contacts_allocate_nothing()
    {
        using var test = PhysicsScene.Create();
        for (var i = 0; i < 10; i++)
            PhysicsScene.Ball(default, isTrigger: true);
        test.Run(0.5);
        var before = GC.GetAllocatedBytesForCurrentThread();
        test.Run(0.5);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_handler_may_destroy_what_it_touches()
    {
        using var test = PhysicsScene.Create();
        var flying = PhysicsScene.Ball(default, velocity: new(0, 10)).Object.Add<Listener>();
        flying.OnEnter = contact => contact.Other.Object.Destroy();
        var targets = Enumerable.Range(1, 5).Select(i => PhysicsScene.Ball(new(0, i * 0.1f + 1), isTrigger: true).Object).ToArray();
        test.Run(1);
        Assert.Equal(5, flying.Entered.Count);
        Assert.All(targets, target => Assert.False(target.IsAlive()));
    }

    [Fact]
    public void Destroying_a_listener_during_a_contact_still_notifies_the_others()
    {
        using var test = PhysicsScene.Create();
        var ball = PhysicsScene.Ball(default).Object;
        var first = ball.Add<Listener>();
        first.OnEnter = _ => first.Destroy();
        var second = ball.Add<Listener>();
        PhysicsScene.Ball(new(0.1f, 0), isTrigger: true);
        test.Run(0.1);
        Assert.Single(second.Entered);
    }

    [Fact]
    public void Child_colliders_belong_to_the_parent_body_and_report_contacts_to_it()
    {
        using var test = PhysicsScene.Create();
        var body = PhysicsScene.Ball(default);
        var listener = body.Object.Add<Listener>();
        var range = new GameObject("range", body.Object) { LocalPosition = new(3, 0, 0), LocalScale = new(2) }.Add<CircleCollider>();
        range.IsTrigger = true;
        var far = PhysicsScene.Ball(new(4.5f, 0));
        test.Run(0.1);
        Assert.Empty(listener.Entered);

        range.Radius = 1;
        test.Run(0.1);
        Assert.Equal([far.Object], listener.Entered);
        body.Object.LocalScale = new(-1, 1, 1);
        test.Run(0.1);
        Assert.Equal([far.Object], listener.Left);
    }

    [Fact]
    public void Layers_filter_contacts_and_can_change_at_run_time()
    {
        using var test = TestGame.Empty();
        var layers = test.Game.Physics.Layers;
        var unit = PhysicsScene.Ball(default);
        var listener = unit.Object.Add<Listener>();
        unit.Object.Layer = layers.Find("CombatUnit")!.Value;
        PhysicsScene.Ball(default, isTrigger: true).Object.Layer = layers.Find("Enemy")!.Value;
        test.Run(0.1);
        Assert.Empty(listener.Entered);
        unit.Object.Layer = layers.Find("StrikeUnit")!.Value;
        test.Run(0.1);
        Assert.Single(listener.Entered);
        unit.Object.Layer = layers.Find("CombatUnit")!.Value;
        test.Run(0.1);
        Assert.Single(listener.Left);
    }

    [Fact]
    public void A_solid_contact_reports_its_point()
    {
        using var test = PhysicsScene.Create();
        PhysicsScene.Wall(new(0, 5), new(10, 1));
        var points = new List<Vector2>();
        PhysicsScene.Ball(new(1, 0), velocity: new(0, 20)).Object.Add<Listener>().OnEnter = contact =>
        {
            Assert.False(contact.IsTrigger);
            Assert.Null(contact.OtherBody);
            points.AddRange(contact.Points);
        };
        test.Run(0.5);
        var point = Assert.Single(points);
        Assert.Equal(1, point.X, 0.05f);
        Assert.Equal(4.5f, point.Y, 0.05f);
    }

    [Fact]
    public void Point_and_area_queries_find_colliders_before_the_first_step()
    {
        using var test = PhysicsScene.Create();
        var box = new GameObject("box") { LocalPosition = new(5, 5, 0), LocalAngle = 45 }.Add<BoxCollider>();
        box.Size = new(2, 2);
        Assert.True(box.Contains(new(5, 6.3f)));
        Assert.False(box.Contains(new(5.9f, 5.9f)));
        Assert.Equal([box], test.Game.Physics.At(new(5, 6.3f)));
        Assert.Equal([box], test.Game.Physics.Overlapping(new(new(0, 0), new(4.5f, 4.9f)), layer: 0));
        Assert.Empty(test.Game.Physics.Overlapping(new(new(0, 0), new(4, 4)), layer: 0));
        Assert.Empty(test.Game.Physics.Overlapping(new(new(0, 0), new(9, 9)), layer: 1));
    }

    [Fact]
    public void A_trigger_that_turns_solid_is_a_new_contact()
    {
        using var test = PhysicsScene.Create();
        var sensor = PhysicsScene.Ball(default, isTrigger: true);
        var listener = PhysicsScene.Ball(new(0.3f, 0)).Object.Add<Listener>();
        test.Run(0.1);
        sensor.Object.Get<Collider>()!.IsTrigger = false;
        Assert.Single(listener.Left);
        test.Run(1);
        Assert.Equal(2, listener.Entered.Count);
        Assert.True(Vector3.Distance(listener.Object.Position, sensor.Object.Position) > 0.45f);
    }
}
