namespace Tessel;

/// <summary>Holds the scene objects that screen transitions need: the parent of all screens, the background camera and input.</summary>
public sealed class TslApplication : SingletonGameObject<TslApplication>
{
    /// <summary>Draws a plain background while a screen is opening.</summary>
    public Camera? BgCamera { get; set; }

    /// <summary>The parent object of all screens.</summary>
    public GameObject? RootGameObject { get; set; }

    /// <summary>While it is off, no screen receives touches.</summary>
    public EventSystem EventSystem => Game.Events;

    public void AutoDetectRootGameObject()
    {
        if (!RootGameObject.IsAlive())
            RootGameObject = Game.Scene.Find<TslRoot>()?.Object;
    }

    protected override void OnCreated() => AutoDetectRootGameObject();
}
