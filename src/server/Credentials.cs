namespace Orvane.Server;

/// <summary>What a device needs to act for a player. The secret is Base64; never show or log it.</summary>
public sealed class Credentials(string clientId, string secret)
{
    public string ClientId => clientId;
    public string Secret => secret;
}
