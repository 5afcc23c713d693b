using System.Security.Cryptography;

namespace Orvane.Rooms;

/// <summary>The account a client connects with. The secret is never sent: the client only proves that it knows it.</summary>
public sealed class RoomCredentials(string clientId, byte[] secret)
{
    public string ClientId => clientId;

    /// <summary>The answer to a <see cref="Challenge"/>. It is valid for that one connection only.</summary>
    public byte[] Prove(byte[] nonce) => HMACSHA256.HashData(secret, (byte[])[.. "rooms:"u8, .. nonce]);

    public bool Verify(byte[] nonce, byte[] proof) => CryptographicOperations.FixedTimeEquals(Prove(nonce), proof);
}
