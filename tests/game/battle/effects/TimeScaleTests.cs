/*
 * Checks how TimeScaleManager combines slow-motion requests, hit stops and pauses into the game's
 * time scale. The constructor opens an offline room before adding the manager, and the tests step
 * the game after each request because the scale is updated then.
 */
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class TimeScaleTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();
    private readonly TimeScaleManager _time;

    public TimeScaleTests()
    {
        Netplay.Client.IsOffline = true;
        Netplay.Client.CreateRoom(null, new Rooms.RoomOptions());
        _time = new GameObject("battle").Add<TimeScaleManager>();
    }

    private double Scale => _test.Game.Time.Scale;

    public void Dispose() => _test.Dispose();

    [Fact]
    public void Requests_multiply_until_they_expire_in_real_time()
    {
        _time.AddRequest(0.5f, 1);
        var second = _time.AddRequest(0.5f, 2);
        _test.Step();
        Assert.Equal(0.25, Scale);

        _time.HitStop();
        _test.Step();
        Assert.Equal(0, Scale);
        // The hit stop ends within 0.2 seconds although the scale is 0, so its timer cannot depend
        // on game time.
        _test.Run(0.2);
        Assert.Equal(0.25, Scale);
        // About 1.2 seconds have passed, so the 1-second request is gone and the 2-second one
        // remains.
        _test.Run(1);
        Assert.Equal(0.5, Scale);
        _time.RemoveRequest(second);
        _test.Step();
        Assert.Equal(1, Scale);
    }

    [Fact]
    public void Pausing_during_a_hit_stop_resumes_at_normal_speed()
    {
        _time.HitStop();
        _test.Step();
        _time.Pause();
        // Runs well past the end of the hit stop, which must not lift the pause.
        _test.Run(1);
        Assert.Equal(0, Scale);
        _time.Resume();
        _test.Step(2);
        Assert.Equal(1, Scale);
    }

    [Fact]
    public void Leaving_a_slowed_battle_restores_normal_speed()
    {
        _time.initialTime = 1 / 60f;
        _time.AddRequest(0.2f, 60);
        _test.Step();
        // The request of 0.2 alone would stay above this limit, so initialTime lowers the scale as
        // well.
        Assert.True(Scale < 0.01);
        _time.Object.Destroy();
        // Read without a step, since destroying the manager must restore the scale itself.
        Assert.Equal(1, Scale);
    }
}
