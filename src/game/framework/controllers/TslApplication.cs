namespace Tessel;

/// <summary>The application in the scene: where screens stand, and what is switched while one follows another.</summary>
public sealed class TslApplication : SingletonGameObject<TslApplication>
{
    /// <summary>Shows something quiet while no screen does.</summary>
    public Camera? BgCamera { get; set; }

    /// <summary>What screens are made under.</summary>
    public GameObject? RootGameObject { get; set; }

    /// <summary>Off means that no touch reaches any screen.</summary>
    public EventSystem EventSystem => Game.Events;

    public void AutoDetectRootGameObject()
    {
        if (!RootGameObject.IsAlive())
            RootGameObject = Game.Scene.Find<TslRoot>()?.Object;
    }

    protected override void OnCreated() => AutoDetectRootGameObject();
}
