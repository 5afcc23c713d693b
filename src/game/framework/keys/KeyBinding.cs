namespace Tessel;

/// <summary>Presses the button it stands on when a key goes down.</summary>
[Needs(typeof(Button))]
public sealed class KeyBinding : Component
{
    /// <summary>The key's name, as the keyboard has it: "Return", "F1".</summary>
    public string keyCode = "";

    public Button Button => Object.Get<Button>()!;

    protected override void OnFrame()
    {
        if (Game.Input.KeyWentDown(keyCode))
            Button.Press.Invoke();
    }
}
