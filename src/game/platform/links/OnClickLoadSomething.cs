namespace Tessel;

/// <summary>Opens a web page or reloads the scene when the button on the same object is pressed.</summary>
[Needs(typeof(Button))]
public sealed class OnClickLoadSomething : Component
{
    public enum ResourceTypeOption
    {
        Scene = 0,
        Web = 1,
    }

    public ResourceTypeOption ResourceTypeToLoad;

    /// <summary>The URL of the page. Unused for scenes, as there is only one.</summary>
    public string ResourceToLoad = "";

    public void OnClick()
    {
        if (ResourceTypeToLoad == ResourceTypeOption.Web)
            Orvane.AddressOpener.Open(ResourceToLoad);
        else
            Game.Scene.Reload();
    }

    protected override void OnCreated() => Object.Get<Button>()!.Press.Add(OnClick);
}
