namespace Orvane.Server;

public sealed record ServerOptions
{
    public required ServerKeys Keys { get; init; }

    /// <summary>Where the database stands; none keeps the players in memory.</summary>
    public string? Folder { get; init; }

    /// <summary>What is not known is not compared: without records every price is right.</summary>
    public Records Records { get; init; } = new();
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public int Seed { get; init; }

    /// <summary>The version of the files to download, "major.minor". A client with another one starts again with this one.</summary>
    public string? AssetVersion { get; init; }

    /// <summary>New players begin with the first lesson; else they are past it.</summary>
    public bool HasTutorial { get; init; }

    /// <summary>The service that players meet in runs beside the server.</summary>
    public bool HasRooms { get; init; }

    /// <summary>Answers the paths that grant things for nothing.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>Gets a line for every request. It never names a player.</summary>
    public Action<string>? Log { get; init; }
}
