using Orvane;

namespace Tessel;

public static class BinaryUtil
{
    /// <summary>Serialises an object graph in the saved-record format. Null gives an empty array.</summary>
    public static byte[] ObjectToByteArray(object? value) => value is null ? [] : SerializeUtil.Serialize(value);

    public static object? ByteArrayToObject(byte[] data) => SerializeUtil.Deserialize(data);

    /// <summary>Returns up to <paramref name="count"/> bytes, starting at the offset.</summary>
    public static byte[] SubByte(byte[] data, int offset, int count) => [.. data.Skip(offset).Take(count)];

    /// <summary>Returns false if either array is null.</summary>
    public static bool CompareBytes(byte[]? a, byte[]? b) => a is not null && b is not null && a.AsSpan().SequenceEqual(b);

    /// <summary>A checksum for detecting corrupted data: 32 lower-case hexadecimal digits.</summary>
    public static string GenerateCheckingSum(byte[] data) => Convert.ToHexStringLower(ConvertUtil.EncodeMD5(data));

    /// <inheritdoc cref="GenerateCheckingSum(byte[])"/>
    public static string GenerateCheckingSum(string file) => GenerateCheckingSum(File.ReadAllBytes(file));
}

/// <summary>URL-safe Base64.</summary>
public static class Base64Util
{
    public static string UrlsafeEncode(byte[] data) => ConvertUtil.EncodeUrlSafeBase64(data);

    public static byte[] UrlsafeDecode(string text) => ConvertUtil.DecodeUrlSafeBase64(text);
}
