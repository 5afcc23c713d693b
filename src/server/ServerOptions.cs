namespace Orvane.Server;

public sealed record ServerOptions
{
    public required ServerKeys Keys { get; init; }

    /// <summary>The folder of the database, or null for an in-memory database.</summary>
    public string? Folder { get; init; }

    /// <summary>Master data for validation. Checks whose records are missing are skipped.</summary>
    public Records Records { get; init; } = new();
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public int Seed { get; init; }

    /// <summary>The asset version, "major.minor.content". A client with a different version restarts and downloads this one.</summary>
    public string? AssetVersion { get; init; }

    /// <summary>Changes each new player before the first save. Tests and tours use it to put the tutorial behind their players.</summary>
    public Action<Player>? PrepareNewPlayer { get; init; }

    /// <summary>Whether it runs inside a player's game, so that other computers usually have servers of their own.</summary>
    public bool IsHosted { get; init; }

    /// <summary>Whether multiplayer is enabled. If false, the room service refuses every connection.</summary>
    public bool HasRooms { get; init; } = true;

    /// <summary>Asks a games service which player id a sign-in token proves. Without it, no account can be linked.</summary>
    public Func<string, string?>? VerifyPlatformToken { get; init; }

    /// <summary>Enables the debug endpoints that grant resources for free.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>Receives one line per request: date, time, the player's public code, path and outcome.</summary>
    public Action<string>? Log { get; init; }

    /// <summary>Receives unexpected errors in requests, and a sentence when the database was repaired or cannot be backed up.</summary>
    public Action<string> Warn { get; init; } = Console.Error.WriteLine;
}
