namespace Orvane.Nets;

/// <summary>The result of <see cref="IHostedServer.Open"/>.</summary>
public sealed class HostedServerStatus
{
    /// <summary>Why the server could not start, worded for the player, or null if it is running.</summary>
    public string? Problem { get; init; }

    /// <summary>The owner's account, or null if the server has none.</summary>
    public (string ClientId, string Secret)? Account { get; init; }

    /// <summary>Whether the account was transferred from this device to another one.</summary>
    public bool HasMoved { get; init; }

    /// <summary>True once after the server has repaired its database, which may have cost recent progress.</summary>
    public bool WasRepaired { get; init; }
}
