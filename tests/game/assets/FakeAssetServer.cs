using System.IO.Compression;
using System.Text;
using Orvane.Packing;
using Orvane.Server;

namespace Orvane.Tests;

/// <summary>Packs a few content files into bundles and serves them to test games.</summary>
internal sealed class FakeAssetServer : IHttpTransport, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("assets-").FullName;
    private readonly List<string> _requested = [];

    public FakeAssetServer(params (string Path, string Text)[] files) => Pack(files);

    public Faults Faults { get; } = new();
    public bool IsConnected => true;

    public string? AnnouncedVersion => new AssetFolder(Path.Combine(_folder, "assets")).Version;

    /// <summary>The files requested since this property was last read, sorted by name.</summary>
    public string[] Requested
    {
        get
        {
            string[] requested = [.. _requested.Order(StringComparer.Ordinal)];
            _requested.Clear();
            return requested;
        }
    }

    public static (string Path, string Text) Picture(string name, int size = 4) =>
        ($"pictures/{name}.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" width="{size}" height="{size}"/>""");

    public static (string Path, string Text) Version(int major, int minor) =>
        ("settings/AssetConfig.json", $$"""{ "kind": "Config", "path": "assets", "majorVersion": {{major}}, "minorVersion": {{minor}} }""");

    public void Pack(params (string Path, string Text)[] files)
    {
        if (!Array.Exists(files, file => file.Path == Version(1, 0).Path))
            files = [.. files, Version(1, 0)];
        var packer = new Packer(_folder, new BuildCache(Path.Combine(_folder, "cache")));
        Assert.Empty(packer.Pack([.. files.Select(file => new Source(file.Path, file.Text))]));
    }

    /// <summary>Starts a game that has only the start-up package and downloads the rest from this server.</summary>
    public TestGame Start()
    {
        // Kept in memory, because Windows would not delete the folder while the package is open.
        var package = File.ReadAllBytes(Path.Combine(_folder, "packages", "first.zip"));
        var test = TestGame.With(new Package(new MemoryStream(package)));
        Connect(test);
        return test;
    }

    /// <summary>Points a game, for example a restarted one, at this server.</summary>
    public void Connect(TestGame test)
    {
        test.Game.Web.Transport = this;
        Assets.Config.Load().server = "http://assets.test";
        Asset.Initialize();
    }

    /// <summary>Replaces text in the published manifest, as a malicious server could.</summary>
    public void TamperWithManifest(string text, string replacement)
    {
        using var manifest = ZipFile.Open(
            Path.Combine(_folder, "assets", "001_000", "android", "android"), ZipArchiveMode.Update);
        using var stream = manifest.Entries.Single().Open();
        var json = new StreamReader(stream).ReadToEnd();
        stream.SetLength(0);
        stream.Write(Encoding.UTF8.GetBytes(json.Replace(text, replacement, StringComparison.Ordinal)));
    }

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        var path = request.Address.AbsolutePath;
        _requested.Add(path[(path.LastIndexOf('/') + 1)..]);
        var reply = new AssetFolder(Path.Combine(_folder, "assets")).Get(path, Faults);
        return new WebReply(reply.Status, reply.Body) { Delay = reply.IsLost ? TimeSpan.MaxValue : reply.Runtime };
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
