namespace Orvane.Tests;

public sealed class RoutineTests
{
    [Fact]
    public void Each_wait_uses_its_own_clock()
    {
        using var test = TestGame.Empty();
        var owner = new GameObject("owner").Add<Owner>();
        var ends = new List<string>();
        owner.Start(End("real", Wait.Seconds(0.1, Clock.Real)));
        owner.Start(End("game", Wait.Seconds(0.1)));

        test.Game.Time.Scale = 0;
        test.Run(1);
        Assert.Equal(["real"], ends);
        test.Game.Time.Scale = 1;
        test.Run(0.1);
        Assert.Equal(["real", "game"], ends);

        IEnumerator<Wait> End(string name, Wait wait)
        {
            yield return wait;
            ends.Add(name);
        }
    }

    [Fact]
    public void A_wait_takes_at_least_one_frame_but_an_empty_nested_coroutine_takes_none()
    {
        using var test = TestGame.Empty();
        var frames = new List<int>();
        new GameObject("owner").Add<Owner>().Start(Body());
        var start = test.Game.Time.Frame;
        test.Step(3);
        Assert.Equal([start + 1, start + 1, start + 2], frames);

        IEnumerator<Wait> Body()
        {
            yield return Wait.Seconds(0);
            frames.Add(test.Game.Time.Frame);
            yield return Wait.For(Nothing());
            frames.Add(test.Game.Time.Frame);
            yield return Wait.Until(() => true);
            frames.Add(test.Game.Time.Frame);
        }

        static IEnumerator<Wait> Nothing()
        {
            yield break;
        }
    }

    [Fact]
    public void Deactivating_the_owner_stops_its_coroutine_and_runs_finally_blocks()
    {
        using var test = TestGame.Empty();
        var owner = new GameObject("owner").Add<Owner>();
        var (isReleased, goesOn) = (false, false);
        owner.Start(Body());
        owner.Object.ActiveSelf = false;
        owner.Object.ActiveSelf = true;
        test.Run(1);
        Assert.True(isReleased);
        Assert.False(goesOn);

        IEnumerator<Wait> Body()
        {
            try
            {
                yield return Wait.Frame;
                goesOn = true;
            }
            finally
            {
                isReleased = true;
            }
        }
    }

    [Fact]
    public void A_coroutine_started_while_others_are_being_stopped_still_ends_with_its_owner()
    {
        using var test = TestGame.Empty();
        var owner = new GameObject("owner").Add<Owner>();
        var frames = 0;
        owner.Start(First());
        owner.StopRoutines();
        test.Step(2);
        Assert.Equal(2, frames);
        owner.Object.Destroy();
        test.Step(2);
        Assert.Equal(2, frames);

        IEnumerator<Wait> First()
        {
            try
            {
                yield return Wait.Frame;
            }
            finally
            {
                owner.Start(Second());
            }
        }

        IEnumerator<Wait> Second()
        {
            while (true)
            {
                yield return Wait.Frame;
                frames++;
            }
        }
    }

    private sealed class Owner : Component;
}
