using Orvane.Desktop;

namespace Orvane.Tests;

public sealed class FrameClockTests
{
    /// <summary>On Linux the timestamps stand still during a sleep, elsewhere they go on.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void After_a_sleep_the_game_knows_the_date_and_asks_the_server(int measuredHours)
    {
        using var test = TestGame.Start(date: new DateTime(2026, 4, 20, 23, 0, 0, DateTimeKind.Local));
        test.SignUp();
        AccountData.Instance.Save();
        var computer = new Computer { Date = test.Game.Time.Date };
        var clock = new FrameClock(computer);
        var before = ServerTime.Now;

        computer.Date += TimeSpan.FromHours(8);
        computer.Seconds += measuredHours * 3600;
        clock.Step(test.Game);
        Assert.Equal(8, (ServerTime.Now - before).TotalHours, 0.01);
        Assert.True(Net.Instance.IsRequesting);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(3600, true)]
    public void A_battle_pauses_after_a_sleep_but_not_after_a_short_stall(int seconds, bool pauses)
    {
        using var game = new BattleGame();
        var computer = new Computer { Date = game.Test.Game.Time.Date };
        var clock = new FrameClock(computer);
        computer.Date += TimeSpan.FromSeconds(seconds);
        computer.Seconds += seconds;
        clock.Step(game.Test.Game);
        game.Run(1);
        Assert.Equal((pauses, pauses), (game.Test.Shows("ポーズ"), BattleGame.Battle.IsPause));
    }

    private sealed class Computer : TimeProvider
    {
        public DateTimeOffset Date { get; set; }
        public long Seconds { get; set; }

        public override long TimestampFrequency => 1;

        public override DateTimeOffset GetUtcNow() => Date.ToUniversalTime();
        public override long GetTimestamp() => Seconds;
    }
}
