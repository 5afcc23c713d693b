using System.Security.Cryptography;
using System.Text;

namespace Orvane;

/// <summary>The ciphers of the protocol: AES-256 in CBC mode, with the application's key and vector where no others are given.</summary>
public static class CipherUtil
{
    public const int KEY_GENERATE_ITERATIONS = 2000;

    private const int KeyLength = 32;

    public static byte[] Key => CipherPlugin.Base64Decode("KEY");
    public static byte[] Iv => CipherPlugin.Base64Decode("IV");

    public static byte[] EncryptAES256CBC(byte[] data) => EncryptAES256CBC(Key, data);

    public static byte[] EncryptAES256CBC(byte[] key, byte[] data) => EncryptAES256CBC(key, Iv, data);

    public static byte[] EncryptAES256CBC(byte[] key, byte[] iv, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(data, iv);
    }

    public static byte[] DecryptAES256CBC(byte[] data) => DecryptAES256CBC(Key, data);

    public static byte[] DecryptAES256CBC(byte[] key, byte[] data) => DecryptAES256CBC(key, Iv, data);

    /// <summary>With another key than it was encrypted with, this is a <see cref="CryptographicException"/>.</summary>
    public static byte[] DecryptAES256CBC(byte[] key, byte[] iv, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptCbc(data, iv);
    }

    /// <summary>The key that belongs to a password.</summary>
    public static byte[] GenerateKey(string password) =>
        Rfc2898DeriveBytes.Pbkdf2(
            Encoding.UTF8.GetBytes(password), CipherPlugin.Base64Decode("KEY_SALT"), KEY_GENERATE_ITERATIONS, HashAlgorithmName.SHA1, KeyLength);
}
