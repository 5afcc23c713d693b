using System.Security.Cryptography;
using System.Text;

namespace Orvane.Server;

/// <summary>The protocol's cryptography: AES-256 in CBC mode with a fixed initialisation vector.</summary>
internal sealed class Cipher(ServerKeys keys)
{
    private const int Rounds = 2000;

    private readonly byte[] _key = Convert.FromBase64String(keys.Key);
    private readonly byte[] _iv = Convert.FromBase64String(keys.Iv);
    private readonly byte[] _salt = Convert.FromBase64String(keys.KeySalt);

    /// <summary>The secret that a client uses until it has its own.</summary>
    public byte[] DefaultSecret { get; } = Convert.FromBase64String(keys.DefaultSecret);

    public byte[] Encrypt(byte[] data) => Encrypt(_key, data);

    public byte[] Decrypt(byte[] data) => Decrypt(_key, data);

    public byte[] Decrypt(byte[] key, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptCbc(data, _iv);
    }

    /// <summary>Encrypts a player's secret for a response, with a key derived from the client id.</summary>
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

    /// <summary>URL-safe Base64 with padding.</summary>
    public static string ToUrlText(byte[] data) => Convert.ToBase64String(data).Replace('+', '-').Replace('/', '_');

    public static byte[] FromUrlText(string text) => Convert.FromBase64String(text.Replace('-', '+').Replace('_', '/'));

    private byte[] Encrypt(byte[] key, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(data, _iv);
    }

    // The protocol requires MD5; no security depends on it alone.
#pragma warning disable CA5351
    private static byte[] Md5(byte[] data) => MD5.HashData(data);
#pragma warning restore CA5351
}
