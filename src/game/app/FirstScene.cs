namespace Orvane.Apps;

/// <summary>What stands in the scene when the game starts, and again after each restart.</summary>
public static class FirstScene
{
    public static void Build()
    {
        new GameObject(nameof(NetplayManager)).Add<NetplayManager>();
        var library = Game.Current.Library;
        var application = library.Load<Template>("Application").Make();
        library.Load<Template>("Main").Make(application.InChildren<TslRoot>()!.Object);
        application.Add<PrefabControllerActivator>();
        application.Add<AutoControllerActivator>();
    }
}
