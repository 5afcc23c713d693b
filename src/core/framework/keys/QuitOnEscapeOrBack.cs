namespace Tessel;

/// <summary>Quits the game when the back key is pressed.</summary>
public sealed class QuitOnEscapeOrBack : Component
{
    protected override void OnFrame()
    {
        if (Game.Input.BackWentDown)
            Game.Quit();
    }
}
