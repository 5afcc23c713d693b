using System.Security.Cryptography;
using System.Text;

namespace Orvane.Server;

/// <summary>The ciphers of the protocol: AES-256 in CBC mode with one initialisation vector for everything.</summary>
internal sealed class Cipher(ServerKeys keys)
{
    private const int Rounds = 2000;

    private readonly byte[] _key = Convert.FromBase64String(keys.Key);
    private readonly byte[] _iv = Convert.FromBase64String(keys.Iv);
    private readonly byte[] _salt = Convert.FromBase64String(keys.KeySalt);

    /// <summary>Signs and encrypts what a client sends before it has a key of its own.</summary>
    public byte[] DefaultSecret { get; } = Convert.FromBase64String(keys.DefaultSecret);

    public byte[] Encrypt(byte[] data) => Encrypt(_key, data);

    public byte[] Decrypt(byte[] data) => Decrypt(_key, data);

    public byte[] Decrypt(byte[] key, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptCbc(data, _iv);
    }

    /// <summary>A player's key as a reply carries it: only the client with this id can read it.</summary>
    public string Seal(byte[] secret, string clientId)
    {
        var password = Convert.ToHexStringLower(Md5(Encoding.UTF8.GetBytes(clientId)));
        var key = Rfc2898DeriveBytes.Pbkdf2(password, _salt, Rounds, HashAlgorithmName.SHA1, 32);
        return ToUrlText(Encrypt(key, Encoding.UTF8.GetBytes(Convert.ToBase64String(secret))));
    }

    public static string Sign(string message, string clientId, byte[] secret)
    {
        var key = $"{Convert.ToHexStringLower(Md5(Encoding.UTF8.GetBytes(clientId)))}&{Convert.ToHexStringLower(Md5(secret))}";
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(message)));
    }

    /// <summary>Base64 with "-" and "_", its "=" kept.</summary>
    public static string ToUrlText(byte[] data) => Convert.ToBase64String(data).Replace('+', '-').Replace('/', '_');

    public static byte[] FromUrlText(string text) => Convert.FromBase64String(text.Replace('-', '+').Replace('_', '/'));

    private byte[] Encrypt(byte[] key, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(data, _iv);
    }

    // The protocol names this digest; it protects nothing by itself.
#pragma warning disable CA5351
    private static byte[] Md5(byte[] data) => MD5.HashData(data);
#pragma warning restore CA5351
}
