namespace Tessel;

/// <summary>Ends the program on the back key.</summary>
public sealed class QuitOnEscapeOrBack : Component
{
    protected override void OnFrame()
    {
        if (Game.Input.BackWentDown)
            Game.Quit();
    }
}
