namespace Orvane.Server;

/// <summary>Who may speak for a player: the device that knows the secret.</summary>
internal sealed record Account(string PlayerId, string ClientId, byte[] Secret)
{
    /// <summary>The device has used the secret. Until then an answer that got lost is given again.</summary>
    public bool IsConfirmed { get; init; }
}

/// <summary>What moves a player to another device.</summary>
internal sealed record Migration(string PlayerId, string Code, byte[]? Password);
