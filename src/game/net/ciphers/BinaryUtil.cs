using Orvane;

namespace Tessel;

public static class BinaryUtil
{
    /// <summary>The object with everything it refers to, in the manner of saved records; no object gives no bytes.</summary>
    public static byte[] ObjectToByteArray(object? thing) => thing is null ? [] : SerializeUtil.Serialize(thing);

    public static object? ByteArrayToObject(byte[] data) => SerializeUtil.Deserialize(data);

    /// <summary>At most so many bytes from the offset on.</summary>
    public static byte[] SubByte(byte[] data, int offset, int count) => [.. data.Skip(offset).Take(count)];

    /// <summary>False also when one of them is missing.</summary>
    public static bool CompareBytes(byte[]? a, byte[]? b) => a is not null && b is not null && a.AsSpan().SequenceEqual(b);

    /// <summary>32 lower-case hexadecimal digits that tell damaged data from good.</summary>
    public static string GenerateCheckingSum(byte[] data) => Convert.ToHexStringLower(ConvertUtil.EncodeMD5(data));

    /// <inheritdoc cref="GenerateCheckingSum(byte[])"/>
    public static string GenerateCheckingSum(string file) => GenerateCheckingSum(File.ReadAllBytes(file));
}

/// <summary>Base64 that can stand in an address.</summary>
public static class Base64Util
{
    public static string UrlsafeEncode(byte[] data) => ConvertUtil.EncodeUrlSafeBase64(data);

    public static byte[] UrlsafeDecode(string text) => ConvertUtil.DecodeUrlSafeBase64(text);
}
