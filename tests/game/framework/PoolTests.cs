/*
 * Covers the object pool: reuse of returned objects, the limit on how many are kept, and objects
 * the pool does not track. Start adds a template placed at (3, 4) and a pool component to an empty
 * game, and the static GameObjectPool methods then work on that scene. Returned objects become
 * inactive and stay alive until they are lent again or destroyed.
 */
namespace Orvane.Tests;

public sealed class PoolTests
{
    [Fact]
    public void A_returned_object_is_reused_and_reset_to_the_template_position()
    {
        using var test = Start();
        var reuses = 0;
        var parent = new GameObject("parent");
        var first = GameObjectPool.Instantiate("Spark.prefab", parent)!;
        first.Get<PoolTarget>()!.onReuse.Add(() => reuses++);
        first.LocalPosition = new(9, 9, 9);
        GameObjectPool.Destroy(first, delay: 0.1);
        // A second return does not cut the pending delay short: the object is still active after
        // 0.05 seconds and inactive after 0.15.
        GameObjectPool.Destroy(first);
        test.Run(0.05);
        Assert.True(first.IsActive);
        test.Run(0.1);
        Assert.False(first.IsActive);
        // Returning an object that is already pooled must not store it twice, or the two
        // Instantiate calls below would hand out the same object.
        GameObjectPool.Destroy(first);
        test.Step(2);

        var second = GameObjectPool.Instantiate("Spark.prefab", parent)!;
        Assert.Same(first, second);
        Assert.Equal((new(3, 4, 0), true, 1), (second.LocalPosition, second.IsActive, reuses));
        Assert.NotSame(second, GameObjectPool.Instantiate("Spark.prefab", parent));
    }

    [Fact]
    public void The_least_recently_used_objects_are_destroyed_when_the_pool_is_over_its_limit()
    {
        using var test = Start();
        var lent = new List<GameObject>();
        for (var i = 0; i < 51; i++)
        {
            lent.Add(GameObjectPool.Instantiate("Spark.prefab")!);
            // A step between loans gives each object a different time of use, so the order of
            // eviction is definite.
            test.Step();
        }
        test.Game.Scene.Find<GameObjectPool>()!.PoolInAll();
        // Of 51 returned objects the ten newest, 41 to 50, survive.
        Assert.Equal(Enumerable.Range(0, 51).Select(i => i >= 41), lent.Select(target => target.IsAlive()));
        GameObjectPool.Clear();
        Assert.DoesNotContain(lent, target => target.IsAlive());
    }

    [Fact]
    public void Returning_an_untracked_object_destroys_it()
    {
        using var test = Start();
        var stranger = new GameObject("stranger");
        var forgotten = GameObjectPool.Instantiate("Spark.prefab")!;
        // After Clear the pool no longer knows the lent object, so returning it destroys it like
        // any stranger.
        GameObjectPool.Clear();
        GameObjectPool.Destroy(stranger);
        GameObjectPool.Destroy(forgotten);
        test.Step(2);
        Assert.False(stranger.IsAlive());
        Assert.False(forgotten.IsAlive());
        Assert.Null(GameObjectPool.Instantiate("NoSuchThing.prefab"));
    }

    private static TestGame Start()
    {
        var test = TestGame.Empty();
        test.Game.Library.Add(TestContent.Of(("templates/Spark.xml", """<Template><Object at="3,4"/></Template>""")));
        new GameObject("pool").Add<GameObjectPool>();
        return test;
    }
}
