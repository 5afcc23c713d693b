namespace Orvane.Assets;

/// <summary>
/// Brings one bundle from the disk or else from the asset server, which may have it in several parts. It tries three times, each time
/// with more patience; a damaged part makes all of them come again.
/// </summary>
/// <param name="cache">Keeps the bundle; without one it comes anew each time.</param>
/// <param name="version">Tells what the bundle holds now from what it once held.</param>
internal sealed class Connection(BundleCache? cache, string bundle, string version, params Connection.Part[] parts)
{
    /// <summary>How many seconds of real time one file may take, by the number of the try.</summary>
    private static readonly int[] ConnectionTimeouts = [20, 40, 60];

    /// <summary>The bundle when all went well. It belongs to whoever asked for it.</summary>
    public Package? Package { get; private set; }

    /// <summary>True when the bundle came, but the disk did not take it.</summary>
    public bool HasIOError { get; private set; }

    public bool IsCached => cache?.Has(bundle, version) == true;

    public IEnumerator<Wait> Connect()
    {
        var game = Game.Current;
        Package = cache?.Open(bundle, version);
        for (var tries = 0; Package is null && !HasIOError && tries < ConnectionTimeouts.Length; tries++)
        {
            var files = new List<byte[]>();
            foreach (var part in parts)
            {
                using var exchange = game.Web.Get(new Uri(part.Url));
                for (var end = game.Time.Real + ConnectionTimeouts[tries]; !exchange.IsDone && game.Time.Real <= end;)
                    yield return Wait.Frame;
                if (part.Complain(exchange.Reply) is { } complaint)
                {
                    game.Log.Warning($"{complaint} url={part.Url}");
                    break;
                }
                files.Add(exchange.Reply!.Body);
            }
            if (files.Count == parts.Length)
                Keep(files.Count == 1 ? files[0] : Join(files));
        }
    }

    private static byte[] Join(IEnumerable<byte[]> files) => [.. files.SelectMany(file => file.Skip(Asset.DevidedBundleHeader.Length))];

    private void Keep(byte[] data)
    {
        try
        {
            cache?.Store(bundle, version, data);
            Package = cache is null ? new Package(new MemoryStream(data)) : cache.Open(bundle, version);
        }
        catch (StorageException error)
        {
            HasIOError = true;
            Game.Current.Log.Warning($"The bundle {bundle} can't be kept: {error.Message}");
        }
        catch (InvalidDataException error)
        {
            Game.Current.Log.Warning($"The bundle {bundle} can't be read: {error.Message}");
        }
    }

    /// <param name="Checksum">That of the file; without one every file is taken.</param>
    public sealed record Part(string Url, string Checksum = "")
    {
        public string? Complain(WebReply? reply)
        {
            if (reply is null)
                return "The asset server takes too long.";
            if (reply.Status != 200)
                return $"The asset server answers {reply.Status} {reply.Error}";
            var checksum = Checksum.Length == 0 ? "" : BinaryUtil.GenerateCheckingSum(reply.Body);
            return checksum == Checksum ? null : $"チェックサムが異なります。{Checksum} : {checksum}";
        }
    }
}
