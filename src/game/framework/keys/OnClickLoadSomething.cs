namespace Tessel;

/// <summary>Opens a page, or starts the scene anew, when the button that it stands on is pressed.</summary>
[Needs(typeof(Button))]
public sealed class OnClickLoadSomething : Component
{
    public enum ResourceTypeOption
    {
        Scene = 0,
        Web = 1,
    }

    public ResourceTypeOption ResourceTypeToLoad;

    /// <summary>The address of the page. There is only one scene.</summary>
    public string ResourceToLoad = "";

    public void OnClick()
    {
        if (ResourceTypeToLoad == ResourceTypeOption.Web)
            Game.Device.OpenLink(new Uri(ResourceToLoad));
        else
            Game.Scene.Reload();
    }

    protected override void OnCreated() => Object.Get<Button>()!.Press.Add(OnClick);
}
