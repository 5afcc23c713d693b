namespace Orvane.Nets;

/// <summary>The server that runs in the game's own process, and so can trust the game with its owner's account.</summary>
public interface IHostedServer
{
    /// <summary>Starts the server if it is not running, and finds the owner's account. Blocks, so call it from a job.</summary>
    /// <param name="clientId">The id that the game has saved or will sign up with.</param>
    /// <param name="isStartingOver">Whether the player has chosen to leave the earlier account behind.</param>
    HostedServerStatus Open(string clientId, bool isStartingOver);
}
