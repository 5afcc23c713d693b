namespace Orvane;

/// <summary>Chooses the music for what happens.</summary>
public static class MusicHelper
{
    public static void PlayBattleBGM(QuestParameter quest) { }
    public static void PlayBossBGM() { }
    public static void PlayGameoverBGM() { }
    public static void PlayClearBGM(Chapter chapter) { }
}
