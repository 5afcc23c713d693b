using System.IO.Compression;
using System.Text.Json;
using MsgPack;

namespace Orvane.Nets;

/// <summary>What the server's reply to a batch holds. One that can't be read is an exception.</summary>
internal sealed class Envelope
{
    public const string ResponseKeySucceeded = "ok";
    public const string ResponseKeyFailedErrorMessage = "ng";
    public const string ResponseKeyServerTime = "tm";
    public const string ResponseKeyAssetVersion = "av";
    public const string ResponseKeySynchronize = "sy";

    private Envelope(Dictionary<string, object?> map)
    {
        Answers = map.List(ResponseKeySucceeded);
        Message = map.Text(ResponseKeyFailedErrorMessage);
        ServerTime = map.GetValueOrDefault(ResponseKeyServerTime) is null ? null : map.Long(ResponseKeyServerTime);
        AssetVersion = map.GetValueOrDefault(ResponseKeyAssetVersion) as string;
        MustSynchronize = map[ResponseKeySynchronize] is true;
    }

    /// <summary>The JSON texts of the answers, one a request, in the batch's order.</summary>
    public List<object?> Answers { get; }

    /// <summary>For the player; empty when all is well.</summary>
    public string Message { get; }

    public long? ServerTime { get; }
    public string? AssetVersion { get; }
    public bool MustSynchronize { get; }

    public static Envelope Read(byte[] body) => new(Serializer.UnpackDictionary(Decompress(CipherUtil.DecryptAES256CBC(body))));

    /// <summary>Hands a request its answer. False when there is an answer that can't be read.</summary>
    public bool TryAnswer(int index, Response? response, out Exception? problem)
    {
        problem = null;
        if (response is null)
            return true;
        try
        {
            using var document = JsonDocument.Parse(Answers[index] as string ?? throw new FormatException("There is no answer."));
            response.Parse(Decode(document.RootElement) as Dictionary<string, object?> ?? throw new FormatException("The answer is no object."));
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
        JsonValueKind.Number => json.TryGetInt64(out var number) ? number : json.GetDouble(),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => null,
    };
}
