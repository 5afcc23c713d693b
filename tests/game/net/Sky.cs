/*
 * Stands in for the server at the transport level, using the game's own ciphers and packer. Send
 * decrypts the body into a form, decrypts its field d into the list of requests, records the batch
 * and hands it to Answers. Reply builds the opposite direction: pack, deflate, encrypt.
 */
using System.IO.Compression;
using System.Text;
using System.Web;
using MsgPack;

namespace Orvane.Tests;

/// <summary>A fake game server that decodes and records batches, and returns the replies that the test scripts.</summary>
internal sealed class Sky : ILine
{
    /// <summary>Produces the reply to a batch. By default, every request gets an empty object.</summary>
    public Func<Sent, WebReply> Answers { get; set; } = batch => Reply(batch.Paths.Select(_ => "{}"));

    public List<Sent> Batches { get; } = [];
    public bool IsConnected => true;

    public static WebReply Reply(IEnumerable<string> answers, int status = 200, string message = "", bool synchronize = false, long? time = null)
    {
        var map = new Dictionary<string, object> { ["ok"] = answers.ToList(), ["ng"] = message, ["sy"] = synchronize };
        // Without a time the map has no "tm" at all. The cast limits times to the unsigned 32-bit
        // range.
        if (time is { } now)
            map["tm"] = (uint)now;
        using var deflated = new MemoryStream();
        // The deflater must be disposed before ToArray, since that writes its last block;
        // leaveOpen keeps the buffer usable.
        using (var deflating = new DeflateStream(deflated, CompressionLevel.Fastest, leaveOpen: true))
            deflating.Write(Serializer.Pack(map));
        return new WebReply(status, CipherUtil.EncryptAES256CBC(deflated.ToArray()));
    }

    /// <summary>
    /// The endless delay means that only a time-out or an abort ends the wait.
    /// </summary>
    public static WebReply Lost() => Reply([]) with { Delay = TimeSpan.MaxValue };

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        var form = HttpUtility.ParseQueryString(Encoding.UTF8.GetString(CipherUtil.DecryptAES256CBC(request.Body!)));
        var said = CipherUtil.DecryptAES256CBC(CipherPlugin.Base64Decode("DEFAULT_SECRET"), ConvertUtil.DecodeUrlSafeBase64(form["d"]!));
        var requests = Serializer.UnpackList(said).Cast<Dictionary<string, object?>>().ToArray();
        var sent = new Sent(form["x"]!, request.Address.AbsolutePath, [.. requests.Select(map => (string)map["path"]!)], requests);
        // Recorded before the answer is made, so lost and failed batches are counted too.
        Batches.Add(sent);
        return Answers(sent);
    }

    public sealed record Sent(string Id, string Address, string[] Paths, Dictionary<string, object?>[] Requests);
}
