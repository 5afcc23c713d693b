namespace Orvane.Server;

/// <summary>The device that may act for a player, and its secret.</summary>
internal sealed record Account(string PlayerId, string ClientId, byte[] Secret)
{
    /// <summary>Whether the device has used the secret. Until then, it can request the secret again.</summary>
    public bool IsConfirmed { get; init; }

    /// <summary>The player's public code, or null for an account that is just being created.</summary>
    public string? PlayerCode { get; init; }
}

/// <summary>The code and password hash for transferring a player to another device.</summary>
/// <param name="Password">Null if an earlier version stored none, or cleared it after a transfer without telling the player.</param>
internal sealed record Migration(string PlayerId, string Code, byte[]? Password);
