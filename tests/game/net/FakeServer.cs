using System.IO.Compression;
using System.Text;
using System.Web;
using MsgPack;

namespace Orvane.Tests;

/// <summary>A fake game server that decodes and records batches, and returns the replies that the test scripts.</summary>
internal sealed class FakeServer : IHttpTransport
{
    /// <summary>Produces the reply to a batch. By default, every request gets an empty object.</summary>
    public Func<ReceivedBatch, WebReply> Respond { get; set; } = batch => Reply(batch.Paths.Select(_ => "{}"));

    public List<ReceivedBatch> Batches { get; } = [];
    public bool IsConnected => true;

    public static WebReply Reply(
        IEnumerable<string> answers, int status = 200, string message = "", bool synchronize = false, long? time = null,
        string? assetVersion = null)
    {
        var map = new Dictionary<string, object> { ["ok"] = answers.ToList(), ["ng"] = message, ["sy"] = synchronize };
        if (time is { } now)
            map["tm"] = now;
        if (assetVersion is not null)
            map["av"] = assetVersion;
        using var deflated = new MemoryStream();
        using (var deflating = new DeflateStream(deflated, CompressionLevel.Fastest, leaveOpen: true))
            deflating.Write(Serializer.Pack(map));
        return new WebReply(status, CipherUtil.EncryptAES256CBC(deflated.ToArray()));
    }

    public static WebReply Lost() => Reply([]) with { Delay = TimeSpan.MaxValue };

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        var form = HttpUtility.ParseQueryString(Encoding.UTF8.GetString(CipherUtil.DecryptAES256CBC(request.Body!)));
        var payload = CipherUtil.DecryptAES256CBC(CipherPlugin.Base64Decode("DEFAULT_SECRET"), ConvertUtil.DecodeUrlSafeBase64(form["d"]!));
        var requests = Serializer.UnpackList(payload).Cast<Dictionary<string, object?>>().ToArray();
        var batch =
            new ReceivedBatch(form["x"]!, request.Address.AbsolutePath, [.. requests.Select(map => (string)map["path"]!)], requests);
        Batches.Add(batch);
        return Respond(batch);
    }

    public sealed record ReceivedBatch(string Id, string Address, string[] Paths, Dictionary<string, object?>[] Requests);
}
