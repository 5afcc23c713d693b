using Orvane.Packing;
using Orvane.Server;

namespace Orvane.Tests;

/// <summary>A small content, packed as it is for players, and the server that they download it from.</summary>
internal sealed class Harbour : ILine, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("harbour-").FullName;
    private readonly List<string> _asked = [];

    public Harbour(params (string Path, string Text)[] files) => Pack(files);

    public Faults Faults { get; } = new();
    public bool IsConnected => true;

    /// <summary>What games have asked for since the last look, in order of names.</summary>
    public string[] Asked
    {
        get
        {
            string[] asked = [.. _asked.Order(StringComparer.Ordinal)];
            _asked.Clear();
            return asked;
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
        Assert.Empty(new Packer(_folder).Pack([.. files.Select(file => new Source(file.Path, file.Text))]));
    }

    /// <summary>A game that has with it what was packed for the first moments, and downloads the rest here.</summary>
    public TestGame Start()
    {
        var test = TestGame.With(Package.Open(Path.Combine(_folder, "packages", "first.zip")));
        Receive(test);
        return test;
    }

    /// <summary>Lets a game that has started anew download here too.</summary>
    public void Receive(TestGame test)
    {
        test.Game.Web.Line = this;
        Assets.Config.Load().server = "http://harbour";
        Asset.Initialize();
    }

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        var path = request.Address.AbsolutePath;
        _asked.Add(path[(path.LastIndexOf('/') + 1)..]);
        var reply = new AssetFolder(Path.Combine(_folder, "assets")).Get(path, Faults);
        return new WebReply(reply.Status, reply.Body) { Delay = reply.IsLost ? TimeSpan.MaxValue : reply.Runtime };
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
