using System.Security.Cryptography;
using System.Text;

namespace Orvane;

/// <summary>The protocol's encodings and digests. Hexadecimal digits are lower case, and strings are encoded as UTF-8.</summary>
public static class ConvertUtil
{
    public static string EncodeBase64(byte[] data) => Convert.ToBase64String(data);

    public static byte[] DecodeBase64(string text) => Convert.FromBase64String(text);

    /// <summary>Base64 with "-" for "+" and "_" for "/"; the padding stays.</summary>
    public static string EncodeUrlSafeBase64(byte[] data) => Convert.ToBase64String(data).Replace('+', '-').Replace('/', '_');

    /// <inheritdoc cref="EncodeUrlSafeBase64(byte[])"/>
    public static string EncodeUrlSafeBase64(string text) => EncodeUrlSafeBase64(Encoding.UTF8.GetBytes(text));

    public static byte[] DecodeUrlSafeBase64(string text) => Convert.FromBase64String(text.Replace('-', '+').Replace('_', '/'));

    public static string EncodeMD5(string text) => Convert.ToHexStringLower(EncodeMD5(Encoding.UTF8.GetBytes(text)));

    // The protocol requires MD5. No security property depends on it alone.
#pragma warning disable CA5351
    public static byte[] EncodeMD5(byte[] data) => MD5.HashData(data);
#pragma warning restore CA5351

    public static string EncodeHMACSHA256(string key, string message) =>
        Convert.ToHexStringLower(EncodeHMACSHA256(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(message)));

    public static byte[] EncodeHMACSHA256(byte[] key, byte[] message) => HMACSHA256.HashData(key, message);
}
