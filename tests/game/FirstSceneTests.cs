namespace Orvane.Tests;

public sealed class FirstSceneTests
{
    [Fact]
    public void The_game_greets_the_player()
    {
        using var test = TestGame.Start();
        test.Step();
        Assert.True(test.Shows("おしらせ"));
    }
}
