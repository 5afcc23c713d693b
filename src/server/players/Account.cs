namespace Orvane.Server;

/// <summary>The device that may act for a player, and its secret.</summary>
internal sealed record Account(string PlayerId, string ClientId, byte[] Secret)
{
    /// <summary>Whether the device has used the secret. Until then, it can request the secret again.</summary>
    public bool IsConfirmed { get; init; }
}

/// <summary>The code and password hash for transferring a player to another device.</summary>
internal sealed record Migration(string PlayerId, string Code, byte[]? Password);
