namespace Orvane.Tests;

public sealed class StartTests
{
    [Fact]
    public void The_splash_leads_to_the_title()
    {
        using var test = TestGame.Start();
        test.Run(3.3);
        Assert.IsType<MainController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
        test.Run(0.2);
        Assert.IsType<TitleController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
        Assert.True(test.Game.Events.IsOn);
        Assert.False(LoadingPopupController.Exists);
    }
}
