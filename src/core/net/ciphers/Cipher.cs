using System.Security.Cryptography;
using System.Text;
using Orvane;

namespace Tessel;

/// <summary>
/// Encrypts locally stored data. The key is generated on first launch and embedded among random bytes in a file that only the
/// user can read.
/// </summary>
public sealed class Cipher
{
    private const string LogoFilePath = "logo";
    private const int LogoLength = 4096;
    private const int KeyOffset = 1373;
    private const int KeyLength = 44;
    private const int IvOffset = 2711;
    private const int IvLength = 24;

    private static readonly Local<Cipher> Shared = new(() => new Cipher());

    private readonly byte[] _logo;

    private Cipher()
    {
        var data = Game.Current.Data;
        _logo = data.Read(LogoFilePath) ?? [];
        if (IsValidKeyFile(_logo))
            return;
        // The damaged file may still hold the key to the saved records.
        data.SetAside(LogoFilePath, ".bad");
        _logo = GenerateKeyFile();
        data.Write(LogoFilePath, _logo);
    }

    public static Cipher SharedInstance => Shared.Value;

    public byte[] Key() => Decode(KeyOffset, KeyLength);

    public byte[] IV() => Decode(IvOffset, IvLength);

    public byte[] EncryptAES256CBC(byte[] data) => CipherUtil.EncryptAES256CBC(Key(), IV(), data);

    public byte[] DecryptAES256CBC(byte[] data) => CipherUtil.DecryptAES256CBC(Key(), IV(), data);

    /// <summary>Hashes the text, ignoring NUL characters.</summary>
    public byte[] CreateSHA256FromString(string text) =>
        SHA256.HashData(Encoding.UTF8.GetBytes(text.Replace("\0", "", StringComparison.Ordinal)));

    private static bool IsValidKeyFile(byte[] logo) =>
        logo.Length == LogoLength && IsBase64(logo.AsSpan(KeyOffset, KeyLength)) && IsBase64(logo.AsSpan(IvOffset, IvLength));

    private static bool IsBase64(ReadOnlySpan<byte> text) => System.Buffers.Text.Base64.IsValid(text);

    private static byte[] GenerateKeyFile()
    {
        var logo = RandomNumberGenerator.GetBytes(LogoLength);
        Encoding.UTF8.GetBytes(Convert.ToBase64String(RandomNumberGenerator.GetBytes(32)), logo.AsSpan(KeyOffset));
        Encoding.UTF8.GetBytes(Convert.ToBase64String(RandomNumberGenerator.GetBytes(16)), logo.AsSpan(IvOffset));
        return logo;
    }

    private byte[] Decode(int offset, int length) => Convert.FromBase64String(Encoding.UTF8.GetString(_logo, offset, length));
}
