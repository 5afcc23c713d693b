/*
 * Offers one entry point per musical occasion, such as battle, boss, clear or game over; the
 * bodies are empty, so calls change nothing.
 */
namespace Orvane;

/// <summary>Chooses the music for what happens.</summary>
public static class MusicHelper
{
    public static void PlayBattleBGM(QuestParameter quest) { }
    public static void PlayMainBGM() { }
    public static void AddMainToRequest() { }
    public static void AddBattleToRequest(QuestType questType, int worldNo) { }
    public static void PlayBossBGM() { }
    public static void PlayGameoverBGM() { }
    public static void PlayClearBGM(Chapter chapter) { }
}
