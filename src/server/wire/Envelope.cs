using System.Buffers;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using MessagePack;
using Microsoft.AspNetCore.WebUtilities;

namespace Orvane.Server;

/// <summary>
/// The form that carries a batch: the sender, nonce and transaction id, the encrypted requests and a signature over all of them.
/// </summary>
internal sealed record Envelope(string Requests, string Nonce, string ClientId, string Version, string Transaction, string Signature)
{
    private const int MaxIdLength = 128;

    /// <summary>The game's longest list names the presents of a full box. The others have a few dozen entries.</summary>
    private const int MaxListLength = 2000;
    private const int MaxDepth = 16;

    private static readonly MessagePackSerializerOptions Untrusted =
        MessagePackSerializerOptions.Standard.WithSecurity(MessagePackSecurity.UntrustedData);

    /// <summary>Returns null if the bytes are not a valid envelope.</summary>
    public static Envelope? TryRead(Cipher cipher, byte[] body)
    {
        try
        {
            using var reader = new FormReader(Encoding.UTF8.GetString(cipher.Decrypt(body)));
            var form = reader.ReadForm();
            var envelope = new Envelope(
                form["d"].Single()!, form["n"].Single()!, form["u"].Single()!,
                form["v"].Single()!, form["x"].Single()!, form["s"].Single()!);
            string[] ids = [envelope.ClientId, envelope.Nonce, envelope.Transaction, envelope.Version];
            return ids.All(id => id.Length <= MaxIdLength) ? envelope : null;
        }
        catch (Exception error)
            when (error is CryptographicException or InvalidDataException or InvalidOperationException or KeyNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Whether the client signed the envelope with this key, for this address.</summary>
    public bool IsSigned(string method, string address, byte[] secret)
    {
        var message =
            $"{method}&{Cipher.ToUrlText(Encoding.UTF8.GetBytes(address))}&d={Requests}&n={Nonce}&u={ClientId}&v={Version}&x={Transaction}";
        return CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(Cipher.Sign(message, ClientId, secret)), Encoding.UTF8.GetBytes(Signature));
    }

    /// <summary>Decrypts the first requests. Returns null if they are malformed or hold a list longer than any honest one.</summary>
    public BatchedRequest[]? Open(Cipher cipher, byte[] secret, int maxCount)
    {
        try
        {
            var packed = cipher.Decrypt(secret, Cipher.FromUrlText(Requests));
            var reader = new MessagePackReader(packed);
            var requests = new BatchedRequest[Math.Min(reader.ReadArrayHeader(), maxCount)];
            for (var i = 0; i < requests.Length; i++)
            {
                var start = (int)reader.Consumed;
                Skip(ref reader, depth: 0);
                using var document = JsonDocument.Parse(
                    MessagePackSerializer.ConvertToJson(packed.AsMemory(start, (int)reader.Consumed - start), Untrusted));
                var parameters = document.RootElement.Clone();
                requests[i] = new BatchedRequest(parameters.GetProperty("path").GetString() ?? throw new FormatException(), parameters);
            }
            return requests;
        }
        catch (Exception error)
            when (error is CryptographicException or FormatException or MessagePackSerializationException or EndOfStreamException
            or JsonException or InvalidDataException or InvalidOperationException or KeyNotFoundException or OverflowException)
        {
            return null;
        }
    }

    /// <param name="responses">The JSON response to each request, in order.</param>
    /// <param name="message">An error message for the player, optionally followed by a comma and an option. Empty on success.</param>
    public static byte[] PackResponse(
        Cipher cipher, IReadOnlyList<string> responses, string message, long time, string? assetVersion, bool synchronize)
    {
        var packed = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(packed) { OldSpec = true };
        writer.WriteMapHeader(assetVersion is null ? 4 : 5);
        writer.Write("ok");
        writer.WriteArrayHeader(responses.Count);
        foreach (var answer in responses)
            writer.Write(answer);
        writer.Write("ng");
        writer.Write(message);
        writer.Write("tm");
        writer.Write(time);
        if (assetVersion is not null)
        {
            writer.Write("av");
            writer.Write(assetVersion);
        }
        writer.Write("sy");
        writer.Write(synchronize);
        writer.Flush();

        var deflated = new MemoryStream();
        using (var deflate = new DeflateStream(deflated, CompressionLevel.Fastest))
            deflate.Write(packed.WrittenSpan);
        return cipher.Encrypt(deflated.ToArray());
    }

    private static void Skip(ref MessagePackReader reader, int depth)
    {
        var (isMap, isArray) = (reader.NextMessagePackType == MessagePackType.Map, reader.NextMessagePackType == MessagePackType.Array);
        if (!isMap && !isArray)
        {
            reader.Skip();
            return;
        }
        var count = isMap ? reader.ReadMapHeader() : reader.ReadArrayHeader();
        if (count > MaxListLength || depth > MaxDepth)
            throw new InvalidDataException("A list is too long or nested too deeply.");
        for (var i = isMap ? 2 * count : count; i > 0; i--)
            Skip(ref reader, depth + 1);
    }
}

/// <summary>One request of a batch. The parameters are a map that holds the path and method too.</summary>
internal sealed record BatchedRequest(string Path, JsonElement Parameters);
