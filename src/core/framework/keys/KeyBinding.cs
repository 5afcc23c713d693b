namespace Tessel;

/// <summary>Presses the button on the same object when a key goes down.</summary>
[Needs(typeof(Button))]
public sealed class KeyBinding : Component
{
    /// <summary>The name of the key, such as "Return" or "F1".</summary>
    public string keyCode = "";

    public Button Button => Object.Get<Button>()!;

    protected override void OnFrame()
    {
        if (Game.Input.KeyWentDown(keyCode))
            Button.Press.Invoke();
    }
}
