namespace Orvane;

/// <summary>Maps the player's progress to the achievements of the games service.</summary>
public static class GameSocialAchievement
{
    private static readonly string[] Worlds =
        [AchievementKey.World1, AchievementKey.World2, AchievementKey.World3, AchievementKey.World4, AchievementKey.World5];

    public static void UnlockTutorialAchievement() => GameSocial.Instance.SaveUnlockAchievement(AchievementKey.TutorialFinish);

    /// <param name="worldNo">1 to 5; other worlds have no achievement.</param>
    public static void UnlockWorldAchievement(int worldNo)
    {
        if (GameSocial.Instance.IsLinked && Worlds.ElementAtOrDefault(worldNo - 1) is { } key)
            GameSocial.Instance.SaveUnlockAchievement(key);
    }

    /// <summary>Reports everything earned so far, for example after linking.</summary>
    public static void SyncUnlockAchievements()
    {
        if (!GameSocial.Instance.IsLinked)
            return;
        if (GameData.Instance.Player.IsTutorialFinished)
            UnlockTutorialAchievement();
        foreach (var world in GameData.Instance.Chapters.GetNormalWorlds().Where(world => world.IsComplete()))
            UnlockWorldAchievement(world.No);
    }

    /// <summary>The achievements' ids at the games service.</summary>
    public static class AchievementKey
    {
        public const string TutorialFinish = "tutorial";
        public const string World1 = "world1";
        public const string World2 = "world2";
        public const string World3 = "world3";
        public const string World4 = "world4";
        public const string World5 = "world5";
    }
}
