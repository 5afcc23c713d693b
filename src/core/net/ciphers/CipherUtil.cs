using System.Security.Cryptography;
using System.Text;

namespace Orvane;

/// <summary>The protocol's cipher, AES-256 in CBC mode. The key and IV default to the application's.</summary>
public static class CipherUtil
{
    public const int KEY_GENERATE_ITERATIONS = 2000;

    private const int KeyLength = 32;

    public static byte[] Key => CipherPlugin.Base64Decode("KEY");
    public static byte[] KEY_GENERATE_SALT => CipherPlugin.Base64Decode("KEY_SALT");
    public static byte[] Iv => CipherPlugin.Base64Decode("IV");

    public static byte[] EncryptAES256CBC(byte[] data) => EncryptAES256CBC(Key, data);

    public static byte[] EncryptAES256CBC(byte[] key, byte[] data) => EncryptAES256CBC(key, Iv, data);

    public static byte[] EncryptAES256CBC(byte[] key, byte[] iv, byte[] data)
    {
        using var aes = AES256CBC(key);
        return aes.EncryptCbc(data, iv);
    }

    public static byte[] DecryptAES256CBC(byte[] data) => DecryptAES256CBC(Key, data);

    public static byte[] DecryptAES256CBC(byte[] key, byte[] data) => DecryptAES256CBC(key, Iv, data);

    /// <summary>Throws <see cref="CryptographicException"/> if the key is wrong.</summary>
    public static byte[] DecryptAES256CBC(byte[] key, byte[] iv, byte[] data)
    {
        using var aes = AES256CBC(key);
        return aes.DecryptCbc(data, iv);
    }

    /// <summary>Derives a key from a password.</summary>
    public static byte[] GenerateKey(string password) => Rfc2898DeriveBytes.Pbkdf2(
        Encoding.UTF8.GetBytes(password), KEY_GENERATE_SALT, KEY_GENERATE_ITERATIONS, HashAlgorithmName.SHA1, KeyLength);

    private static Aes AES256CBC(byte[] key)
    {
        var aes = Aes.Create();
        aes.Key = key;
        return aes;
    }
}
