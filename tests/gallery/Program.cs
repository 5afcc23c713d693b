using Orvane.Desktop;
using Orvane.Gallery;
using Orvane.Server;

// gallery [--pictures FOLDER] [NAME ...]
//
// Shows the exhibits in a window, starting with the named one or else the widgets, or writes their pictures. A picture that has a
// mock-up of the same name in mockups/ is also written side by side with it.
var names = args.ToList();
string? pictures = null;
if (names.IndexOf("--pictures") is >= 0 and var option && option + 1 < names.Count)
{
    pictures = names[option + 1];
    names.RemoveRange(option, 2);
}

var chosen = Exhibits.All.Where(exhibit => names.Contains(exhibit.Name, StringComparer.OrdinalIgnoreCase)).ToArray();
if (chosen.Length < names.Count)
{
    Console.Error.WriteLine($"Available exhibits: {string.Join(", ", Exhibits.All.Select(exhibit => exhibit.Name))}");
    return 2;
}

var data = Directory.CreateTempSubdirectory("gallery-").FullName;
try
{
    using var folder = DataFolder.Open(data);
    using var connection = new SteppedServer(new ServerOptions
    {
        Keys = ServerKeys.OpenOrCreate(data),
        Folder = data,
        Records = LocalServer.OpenRecords(),
        PrepareNewPlayer = player => player.FinishTutorial(),
    });
    using var host = new GalleryHost(folder)
    {
        Connection = connection,
        Device = pictures is null ? new DesktopDevice(new Folder(data), new LinkQueue()) : new FakeDevice(),
    };
    if (pictures is not null)
        return new Photographer(host, pictures).Run(chosen.Length > 0 ? chosen : Exhibits.All);

    host.Open(chosen.FirstOrDefault() ?? Exhibits.All.OfType<Widgets>().Single());
    return Window.Play(host);
}
finally
{
    Directory.Delete(data, recursive: true);
}
