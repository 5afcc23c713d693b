namespace Orvane.Apps;

/// <summary>Builds the initial scene, at start-up and after each restart.</summary>
public static class FirstScene
{
    public static void Build()
    {
        new GameObject(nameof(NetplayManager)).Add<NetplayManager>();
        var library = Game.Current.Library;
        var application = library.Load<Template>("Application").Instantiate();
        Performance.Instance?.SetEnergyMode(GameData.Exists && GameData.Instance.UserGameOption.ecoIsOn);
        library.Load<Template>("Main").Instantiate(application.InChildren<TslRoot>()!.Object);
        application.Add<PrefabControllerActivator>();
        application.Add<AutoControllerActivator>();
        application.Add<UrlSchemeManager>();
    }
}
