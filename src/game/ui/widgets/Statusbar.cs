namespace Orvane;

/// <summary>Asks the device to keep its status bar visible and lay the game out beneath it. A desktop window has no status bar.</summary>
public sealed class Statusbar : Component
{
    public const int SYSTEM_UI_FLAG_LAYOUT_FULLSCREEN = 1024;
    public const int FLAG_FORCE_NOT_FULLSCREEN = 2048;
    public const int FLAG_LAYOUT_IN_SCREEN = 256;

    private int _systemUiVisibilityValue;
    private int _flagsValue;

    public void SetSystemUiVisibility(int value)
    {
        if (_systemUiVisibilityValue != value)
            Game.Device.SetSystemUiVisibility(_systemUiVisibilityValue = value);
    }

    public void SetFlags(int value)
    {
        if (_flagsValue != value)
            Game.Device.SetWindowFlags(_flagsValue = value);
    }

    protected override void OnCreated()
    {
        SetSystemUiVisibility(SYSTEM_UI_FLAG_LAYOUT_FULLSCREEN);
        SetFlags(FLAG_FORCE_NOT_FULLSCREEN | FLAG_LAYOUT_IN_SCREEN);
    }
}
