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
            return envelope is { ClientId.Length: <= MaxIdLength, Nonce.Length: <= MaxIdLength, Transaction.Length: <= MaxIdLength }
                ? envelope
                : null;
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

    /// <summary>Decrypts the requests. Each is a map of its parameters plus "method" and "path".</summary>
    public JsonElement[] Open(Cipher cipher, byte[] secret)
    {
        try
        {
            var packed = cipher.Decrypt(secret, Cipher.FromUrlText(Requests));
            using var document = JsonDocument.Parse(MessagePackSerializer.ConvertToJson(packed, Untrusted));
            return [.. document.RootElement.Clone().EnumerateArray()];
        }
        catch (Exception error)
            when (error is CryptographicException or FormatException or MessagePackSerializationException
            or JsonException or InvalidOperationException)
        {
            throw new Refusal(Refusal.Unreadable, error);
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
}
