using System.Security.Cryptography;
using MsgPack;

namespace Orvane.Nets;

/// <summary>Encodes a batch: the parameters are encrypted with the player's secret, then the form is signed and encrypted.</summary>
internal static class BatchEncoder
{
    public const string NonceSeeds = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    public const string RequestKeyParameters = "d";
    public const string RequestKeyNonce = "n";
    public const string RequestKeyClientId = "u";
    public const string RequestKeyClientVersion = "v";
    public const string RequestKeyTransactionId = "x";
    public const string RequestKeySignature = "s";

    private const int NonceLength = 12;
    private const string UserAgent = "Android";

    private static string DeviceInfo => $"{SystemInfo.DeviceModel}:::{SystemInfo.OperatingSystem}";

    /// <summary>The player's secret, or the shared default until the server has issued one.</summary>
    private static byte[] Secret => AccountData.Instance.secret is { Length: > 0 } secret
        ? ConvertUtil.DecodeBase64(secret)
        : CipherPlugin.Base64Decode("DEFAULT_SECRET");

    /// <summary>Packs a request's parameters, its method and its path.</summary>
    public static byte[] Pack(Request request) => Serializer.Pack(new(request.CreateParameters() ?? [])
    {
        ["method"] = MethodName(request.Method),
        ["path"] = request.Path,
    });

    /// <summary>Starts sending the batch.</summary>
    public static PendingRequest Post(Batch batch)
    {
        var address = new Uri(new Uri(Net.Host), batch.PrimaryRequest.Path);
        using var form = new FormUrlEncodedContent(CreateForm(batch, address));
        using var body = new MemoryStream();
        form.CopyTo(body, null, CancellationToken.None);
        return Game.Current.Web.Post(
            address, CipherUtil.EncryptAES256CBC(body.ToArray()), CreateDefaultHeaders(batch.PrimaryRequest.Method));
    }

    private static Dictionary<string, string> CreateDefaultHeaders(Method method) => new()
    {
        ["Content-Type"] = "application/x-www-form-urlencoded",
        ["X-HTTP-Method-Override"] = method.ToString(),
        ["User-Agent"] = UserAgent,
        ["Device-Info"] = DeviceInfo,
    };

    private static List<KeyValuePair<string, string>> CreateForm(Batch batch, Uri address)
    {
        var secret = Secret;
        List<KeyValuePair<string, string>> form =
        [
            new(RequestKeyParameters, ConvertUtil.EncodeUrlSafeBase64(CipherUtil.EncryptAES256CBC(secret, batch.Parameters))),
            new(RequestKeyNonce, CreateNonce(NonceLength)),
            new(RequestKeyClientId, AccountData.Instance.clientId),
            new(RequestKeyClientVersion, GameHooks.Current.Version),
            new(RequestKeyTransactionId, batch.TransactionId),
        ];
        form.Add(new(RequestKeySignature, CreateSignature(form, batch.PrimaryRequest.Method, address, secret)));
        return form;
    }

    private static string CreateNonce(int length) => RandomNumberGenerator.GetString(NonceSeeds, length);

    private static string CreateSignature(List<KeyValuePair<string, string>> form, Method method, Uri address, byte[] secret)
    {
        var key = $"{ConvertUtil.EncodeMD5(AccountData.Instance.clientId)}&{Convert.ToHexStringLower(ConvertUtil.EncodeMD5(secret))}";
        var fields = string.Join('&', form.Select(field => $"{field.Key}={field.Value}"));
        return ConvertUtil.EncodeHMACSHA256(key, $"{MethodName(method)}&{ConvertUtil.EncodeUrlSafeBase64(address.AbsoluteUri)}&{fields}");
    }

    private static string MethodName(Method method) => method == Method.Post ? "POST" : "GET";
}
