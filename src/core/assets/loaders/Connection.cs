namespace Orvane.Assets;

/// <summary>
/// Fetches one bundle from the cache or from the asset server, where it may be split into parts. Tries three times with
/// increasing timeouts; one bad part restarts the whole download.
/// </summary>
/// <param name="cache">Stores the bundle, or null to download it every time.</param>
/// <param name="version">Identifies the bundle's current contents in the cache.</param>
internal sealed class Connection(BundleCache? cache, string bundle, string version, params Connection.Part[] parts)
{
    /// <summary>The timeout per file in real seconds, by attempt.</summary>
    private static readonly int[] ConnectionTimeouts = [20, 40, 60];

    /// <summary>The expected checksum of the whole bundle, or empty to accept any content.</summary>
    public string Checksum { get; init; } = "";

    /// <summary>The bundle, or null on failure. The caller must dispose it.</summary>
    public Package? Package { get; private set; }

    /// <summary>True if the bundle was downloaded but could not be written to disk.</summary>
    public bool HasIOError { get; private set; }

    public bool IsCached => cache?.Has(bundle, version) == true;

    /// <summary>Whether connecting now would download the bundle.</summary>
    public bool WillLoad => !IsCached;

    public IEnumerator<Wait> Connect()
    {
        var game = Game.Current;
        Package = cache?.Open(bundle, version, Checksum);
        for (var tries = 0; Package is null && !HasIOError && tries < ConnectionTimeouts.Length; tries++)
        {
            var files = new List<byte[]>();
            foreach (var part in parts)
            {
                using var exchange = game.Web.Get(new Uri(part.Url));
                for (var end = game.Time.Real + ConnectionTimeouts[tries]; !exchange.IsDone && game.Time.Real <= end;)
                    yield return Wait.Frame;
                if (part.FindError(exchange.Reply) is { } problem)
                {
                    game.Log.Warning($"{problem} url={part.Url}");
                    break;
                }
                files.Add(exchange.Reply!.Body);
            }
            if (files.Count == parts.Length)
                StoreAndOpen(files.Count == 1 ? files[0] : Join(files));
        }
    }

    private static byte[] Join(List<byte[]> files)
    {
        var header = Asset.DevidedBundleHeader.Length;
        var joined = new MemoryStream(files.Sum(file => file.Length - header));
        foreach (var file in files)
            joined.Write(file.AsSpan(header));
        return joined.GetBuffer();
    }

    private void StoreAndOpen(byte[] data)
    {
        try
        {
            cache?.Store(bundle, version, data);
            // A bundle in one part has just been verified.
            var checksum = parts is [var whole] && whole.Checksum == Checksum ? "" : Checksum;
            Package = cache is null ? new Package(new MemoryStream(data)) : cache.Open(bundle, version, checksum);
        }
        catch (StorageException error)
        {
            HasIOError = true;
            Game.Current.Log.Warning($"Cannot store bundle {bundle}: {error.Message}");
        }
        catch (InvalidDataException error)
        {
            Game.Current.Log.Warning($"Cannot read bundle {bundle}: {error.Message}");
        }
    }

    /// <param name="Checksum">The file's expected checksum, or empty to accept any content.</param>
    public sealed record Part(string Url, string Checksum = "")
    {
        public string? FindError(WebReply? reply)
        {
            if (reply is null)
                return "The asset server timed out.";
            if (reply.Status != 200)
                return $"The asset server returned {reply.Status} {reply.Error}";
            var checksum = Checksum.Length == 0 ? "" : BinaryUtil.GenerateCheckingSum(reply.Body);
            return checksum == Checksum ? null : $"チェックサムが異なります。{Checksum} : {checksum}";
        }
    }
}
