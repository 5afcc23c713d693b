namespace Orvane.Battles;

/// <summary>What stops the battle clock. It runs while there is none.</summary>
[Flags]
public enum PauseCause
{
    None = 0,
    WaveBanner = 1,
    BossBanner = 2,
    CutIn = 4,
    Bomb = 8,
    PausePopup = 16,
    BattleEnd = 32,
    Tutorial = 64,
}
