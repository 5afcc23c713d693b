namespace Orvane;

/// <summary>The player's settings.</summary>
public sealed class GameOption
{
    public bool bgmIsOn = true;
    public bool soundIsOn = true;
    public bool voiceIsOff;

    /// <summary>Lowers the frame rate to save power.</summary>
    public bool ecoIsOn;
    public bool notificationIsOn = true;

    public float BgmVolume => bgmIsOn ? 1 : 0;
    public float VoiceVolume => voiceIsOff ? 0 : 1;
    public float SoundVolume => soundIsOn ? 1 : 0;
}
