namespace Orvane.Engine;

/// <summary>The platform's games service: a player identity and achievements.</summary>
public interface IGamesService
{
    /// <summary>The signed-in player, or null.</summary>
    GamesIdentity? Player { get; }

    /// <param name="done">Called once with the result, possibly before this method returns.</param>
    void SignIn(Action<bool> done);

    void SignOut();

    /// <param name="percent">0 reveals the achievement and 100 unlocks it.</param>
    void ReportProgress(string achievementId, double percent, Action<bool> done);

    void ShowAchievements();
}

/// <param name="Id">Visible to other players, so it proves nothing.</param>
/// <param name="Token">A secret with which a server can verify the id. Never log it.</param>
public sealed record GamesIdentity(string Id, string Token);
