using System.IO.Compression;
using System.Text.Json;
using MsgPack;

namespace Orvane.Nets;

/// <summary>The decoded body of the server's reply to a batch. <see cref="Read"/> throws if the body is malformed.</summary>
internal sealed class Envelope
{
    public const string ResponseKeySucceeded = "ok";
    public const string ResponseKeyFailedErrorMessage = "ng";
    public const string ResponseKeyServerTime = "tm";
    public const string ResponseKeyAssetVersion = "av";
    public const string ResponseKeySynchronize = "sy";

    private Envelope(Dictionary<string, object?> map)
    {
        Responses = map.List(ResponseKeySucceeded);
        Message = map.Text(ResponseKeyFailedErrorMessage);
        ServerTime = map.GetValueOrDefault(ResponseKeyServerTime) is null ? null : map.Long(ResponseKeyServerTime);
        AssetVersion = map.GetValueOrDefault(ResponseKeyAssetVersion) as string;
        MustSynchronize = map[ResponseKeySynchronize] is true;
    }

    /// <summary>One JSON response per request, in batch order.</summary>
    public List<object?> Responses { get; }

    /// <summary>An error message for the player; empty on success.</summary>
    public string Message { get; }

    public long? ServerTime { get; }
    public string? AssetVersion { get; }
    public bool MustSynchronize { get; }

    public static Envelope Read(byte[] body) => new(Serializer.UnpackDictionary(Decompress(CipherUtil.DecryptAES256CBC(body))));

    /// <summary>Parses the response at this index into the given object. Returns false if it is missing or malformed.</summary>
    public bool TryParseResponse(int index, Response? response, out Exception? problem)
    {
        problem = null;
        if (response is null)
            return true;
        try
        {
            using var document = JsonDocument.Parse(Responses[index] as string ?? throw new FormatException("The response is missing."));
            var decoded = Decode(document.RootElement);
            if (decoded is Dictionary<string, object?> fields)
                response.Parse(fields);
            else if (decoded is List<object?> && response.ListKey is { } key)
                response.Parse(new() { [key] = decoded });
            else if (!response.IsOptional)
                throw new FormatException("Expected an object.");
            return true;
        }
        catch (Exception error)
        {
            problem = error;
            return false;
        }
    }

    private static byte[] Decompress(byte[] data)
    {
        using var inflated = new MemoryStream();
        using var deflated = new DeflateStream(new MemoryStream(data), CompressionMode.Decompress);
        deflated.CopyTo(inflated);
        return inflated.ToArray();
    }

    private static object? Decode(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Object => json.EnumerateObject().ToDictionary(property => property.Name, property => Decode(property.Value)),
        JsonValueKind.Array => json.EnumerateArray().Select(Decode).ToList(),
        JsonValueKind.String => json.GetString(),
        JsonValueKind.Number => json.TryGetInt64(out var number) ? (object)number : json.GetDouble(),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => null,
    };
}
