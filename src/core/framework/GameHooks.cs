namespace Orvane.Commons;

/// <summary>What the core needs from the game above it, which hands it in when it creates a <see cref="Game"/>.</summary>
public abstract class GameHooks
{
    private static readonly Local<GameHooks> Given =
        new(() => throw new InvalidOperationException("Create the game with GameFactory, which hands in its hooks."));

    public static GameHooks Current
    {
        get => Given.Value;
        set => Given.Value = value;
    }

    /// <summary>The program's version, which is sent with every request.</summary>
    public abstract string Version { get; }

    public abstract bool IsBanned { get; }

    /// <summary>Adds the request queue to the scene.</summary>
    public abstract Net CreateNet();

    /// <summary>Adds the effects and voices of a screen to the next asset request.</summary>
    public abstract void AddSoundsToRequest(string screen);

    /// <inheritdoc cref="AppController.RestartApplication"/>
    public abstract void Restart(bool cacheClear);
}
