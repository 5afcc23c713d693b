using Orvane.Desktop;
using Orvane.Gallery;

// gallery [--pictures FOLDER] [NAME ...]
//
// Shows the exhibits in a window, beginning with the one that is named; or writes their pictures. What has a finished screen of its
// name in mockups/ is written once more beside it.
var names = args.ToList();
string? pictures = null;
if (names.IndexOf("--pictures") is >= 0 and var option && option + 1 < names.Count)
{
    pictures = names[option + 1];
    names.RemoveRange(option, 2);
}

var all = typeof(Exhibit).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Exhibit)) && !type.IsAbstract)
    .OrderBy(type => type.Name, StringComparer.Ordinal)
    .Select(type => (Exhibit)Activator.CreateInstance(type)!)
    .ToArray();
var chosen = all.Where(exhibit => names.Contains(exhibit.Name, StringComparer.OrdinalIgnoreCase)).ToArray();
if (chosen.Length < names.Count)
{
    Console.Error.WriteLine($"There are: {string.Join(", ", all.Select(exhibit => exhibit.Name))}");
    return 2;
}

using var folder = DataFolder.TryOpen(Directory.CreateTempSubdirectory("gallery-").FullName)!;
using var host = new GalleryHost(folder, all);
if (pictures is not null)
    return new Photographer(host, pictures).Visit(chosen.Length > 0 ? chosen : all);

host.Open(chosen.FirstOrDefault() ?? all[0]);
return Window.Play(host, tour: null);
