namespace Orvane.Apps;

/// <summary>What stands in the scene when the game starts, and again after each restart.</summary>
public static class FirstScene
{
    public static void Build()
    {
        var game = Game.Current;
        game.Library.Load<Template>("MessageDialog").Make();
    }
}
