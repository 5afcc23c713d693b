/*
 * Plays the client side of an encrypted batch protocol so that tests can send requests to a server
 * and read its answers. Pack turns requests into MessagePack and hands them to Seal, which
 * encrypts them with the device's secret, signs them and encrypts the whole form again with the
 * shared key. Read undoes the outer layer of a response, and Unseal recovers the secret that is
 * then stored in Secret. ClientId and Secret feed the signature, so both must match what the
 * server knows before the next batch is sealed.
 */
using System.Buffers;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using MessagePack;

namespace Orvane.Tests;

/// <summary>A minimal client of the wire protocol, independent of the game's code.</summary>
internal sealed class Device(ServerKeys keys)
{
    /// <summary>The paths of a full synchronisation.</summary>
    public static readonly string[] SynchronizePaths =
    [
        "/evolutive_items/find", "/customize_items/find", "/items/find", "/slates/find", "/treasure_powers/find", "/parties/find",
        "/decks/find", "/chapters/find", "/ships/find", "/missions/find", "/limited_missions/find", "/normal_achievements/find",
        "/daily_achievements/find", "/presents/find", "/helpers/find", "/gachas/find", "/follows/find", "/medal_exchange_gifts/find",
        "/time_campaigns/find", "/advents/find", "/users/find", "/users/synchronize",
    ];

    private readonly byte[] _key = Convert.FromBase64String(keys.Key);
    /// <summary>
    /// One initialization vector serves both directions and all keys, so Encrypt and Decrypt take
    /// only the key.
    /// </summary>
    private readonly byte[] _iv = Convert.FromBase64String(keys.Iv);
    /// <summary>
    /// Numbers the sealed batches of this instance from zero: the first carries nonce0000000, the
    /// second nonce0000001.
    /// </summary>
    private int _nonces;

    /// <summary>
    /// Goes into the form, the signing key and the key that Unseal derives, so changing it between
    /// a sign-up and Unseal makes the returned secret undecipherable.
    /// </summary>
    public string ClientId { get; set; } = Guid.NewGuid().ToString();

    /// <summary>Null before sign-up.</summary>
    public byte[]? Secret { get; set; }

    /// <summary>
    /// Enters only the signed text, in front of the path; the path that Seal returns does not
    /// contain it.
    /// </summary>
    public string Address { get; set; } = "http://localhost";

    public string Version { get; set; } = "1.0.0";

    /// <summary>Builds a batch and returns its path, method and body.</summary>
    public (string Path, string Method, byte[] Body) Pack(string transaction, params (string Path, object? Parameters)[] requests)
    {
        // At least one request is needed, because the first one's path becomes the path of the
        // whole batch.
        var packed = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(packed) { OldSpec = true };
        writer.WriteArrayHeader(requests.Length);
        foreach (var (path, parameters) in requests)
        {
            // Going through JSON lets callers pass anonymous objects; null parameters become an
            // empty object, so the request still gets a map.
            var map = JsonSerializer.SerializeToElement(parameters ?? new { }).EnumerateObject().ToList();
            // The header must state the exact number of pairs: the parameters plus the method and
            // path written after them. Two parameters give a header of 4.
            writer.WriteMapHeader(map.Count + 2);
            foreach (var property in map)
            {
                writer.Write(property.Name);
                Write(ref writer, property.Value);
            }
            writer.Write("method");
            writer.Write("POST");
            writer.Write("path");
            writer.Write(path);
        }
        // The writer buffers its output, so the bytes reach the array only after this call.
        writer.Flush();
        return Seal(transaction, requests[0].Path, packed.WrittenSpan.ToArray());
    }

    /// <summary>Encrypts and signs packed requests, which need not be valid.</summary>
    public (string Path, string Method, byte[] Body) Seal(string transaction, string path, byte[] requests)
    {
        // Until a sign-up has supplied a secret, the default one both encrypts the requests and
        // takes part in the signing key.
        var secret = Secret ?? Convert.FromBase64String(keys.DefaultSecret);
        // The signature covers these fields in list order, so reordering them changes the signed
        // text. The signature itself is added only after that text is built.
        var fields = new List<KeyValuePair<string, string>>
        {
            new("d", ToUrlText(Encrypt(secret, requests))),
            new("n", $"nonce{_nonces++:D7}"),
            new("u", ClientId),
            new("v", Version),
            new("x", transaction),
        };
        // Values are signed unescaped but sent escaped: Base64 padding is "=" in this text and
        // "%3D" in the form.
        var message = $"POST&{ToUrlText(Encoding.UTF8.GetBytes(Address + path))}&"
            + string.Join('&', fields.Select(field => $"{field.Key}={field.Value}"));
        var key = $"{Md5(Encoding.UTF8.GetBytes(ClientId))}&{Md5(secret)}";
        fields.Add(new("s", Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(message)))));
        var form = string.Join('&', fields.Select(field => $"{field.Key}={Uri.EscapeDataString(field.Value)}"));
        return (path, "Post", Encrypt(_key, Encoding.UTF8.GetBytes(form)));
    }

    /// <summary>
    /// Needs only the shared key, not the device's secret, so it also works before sign-up. A
    /// response without a body yields a result with no answers instead of a decryption error.
    /// </summary>
    public BatchResponse Read(int status, byte[] body)
    {
        if (body.Length == 0)
            return new BatchResponse(status, [], "", 0, false);
        using var inflated = new MemoryStream();
        using (var deflate = new DeflateStream(new MemoryStream(Decrypt(_key, body)), CompressionMode.Decompress))
            deflate.CopyTo(inflated);
        var packed = inflated.ToArray();
        // The entries of "ok" are strings that themselves hold JSON, which is why they are parsed
        // a second time below.
        var map = JsonDocument.Parse(MessagePackSerializer.ConvertToJson(packed)).RootElement;
        return new BatchResponse(
            status,
            [.. map.GetProperty("ok").EnumerateArray().Select(text => JsonDocument.Parse(text.GetString()!).RootElement)],
            map.GetProperty("ng").GetString()!, map.GetProperty("tm").GetInt64(), map.GetProperty("sy").GetBoolean());
    }

    /// <summary>Decrypts the secret returned by a sign-up or transfer.</summary>
    public byte[] Unseal(string secret)
    {
        // The password is the hexadecimal MD5 text of the client id, not its raw bytes, and the 32
        // derived bytes select AES-256.
        var key = Rfc2898DeriveBytes.Pbkdf2(
            Md5(Encoding.UTF8.GetBytes(ClientId)), Convert.FromBase64String(keys.KeySalt), 2000, HashAlgorithmName.SHA1, 32);
        // The secret arrives in URL-safe Base64, whose two special characters must be restored
        // before decoding. The decrypted text is Base64 again, hence the second decoding.
        var text = Encoding.UTF8.GetString(Decrypt(key, Convert.FromBase64String(secret.Replace('-', '+').Replace('_', '/'))));
        return Convert.FromBase64String(text);
    }

    /// <summary>
    /// Copies a JSON value into MessagePack, calling itself for nested values. Objects and arrays
    /// are counted first because MessagePack puts the length before the content.
    /// </summary>
    private static void Write(ref MessagePackWriter writer, JsonElement value)
    {
        switch (value.ValueKind)
        {
            case JsonValueKind.Object:
                writer.WriteMapHeader(value.EnumerateObject().Count());
                foreach (var property in value.EnumerateObject())
                {
                    writer.Write(property.Name);
                    Write(ref writer, property.Value);
                }
                break;
            case JsonValueKind.Array:
                writer.WriteArrayHeader(value.GetArrayLength());
                foreach (var item in value.EnumerateArray())
                    Write(ref writer, item);
                break;
            // Whole numbers that fit 32 bits stay integers. Others fall through to the next case
            // and become single-precision floats: 7 is written as an integer, 2.5 as a float.
            case JsonValueKind.Number when value.TryGetInt32(out var number):
                writer.Write(number);
                break;
            case JsonValueKind.Number:
                writer.Write(value.GetSingle());
                break;
            case JsonValueKind.True or JsonValueKind.False:
                writer.Write(value.GetBoolean());
                break;
            // Covers strings and also JSON null, for which GetString returns null and the writer
            // emits nil.
            default:
                writer.Write(value.GetString());
                break;
        }
    }

    /// <summary>
    /// Keeps the "=" padding, so the result still needs escaping inside a form.
    /// </summary>
    private static string ToUrlText(byte[] data) => Convert.ToBase64String(data).Replace('+', '-').Replace('/', '_');

#pragma warning disable CA5351 // The protocol requires MD5.
    private static string Md5(byte[] data) => Convert.ToHexStringLower(MD5.HashData(data));
#pragma warning restore CA5351

    private byte[] Encrypt(byte[] key, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(data, _iv);
    }

    private byte[] Decrypt(byte[] key, byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptCbc(data, _iv);
    }
}

/// <summary>
/// Ok holds the answers in the order in which the server listed them, and it is empty when the
/// response had no body.
/// </summary>
internal sealed record BatchResponse(int Status, JsonElement[] Ok, string Message, long Time, bool Synchronize);
