/*
 * Steps each exhibit's script at 60 frames per second and saves the pictures it names. Run opens
 * the exhibits one after another on the same host, Take writes a picture, and PutBeside joins it
 * with a mock-up if there is one. Errors from the engine's log and from failed scripts collect in
 * _errors and decide the exit code at the end.
 */
using System.Globalization;
using SkiaSharp;

namespace Orvane.Gallery;

/// <summary>Runs the exhibits' scripts without a window, in simulated time, and writes their pictures.</summary>
internal sealed class Photographer(GalleryHost host, string folder)
{
    private readonly List<string> _errors = [];

    /// <summary>Returns the exit code: 0 on success.</summary>
    public int Run(IEnumerable<Exhibit> exhibits)
    {
        Directory.CreateDirectory(folder);
        host.Logged += (level, message) =>
        {
            if (level == LogLevel.Error)
                _errors.Add(message);
        };
        foreach (var exhibit in exhibits)
            Run(exhibit);
        foreach (var error in _errors)
            Console.Error.WriteLine(error);
        return _errors.Count == 0 ? 0 : 1;
    }

    private void Run(Exhibit exhibit)
    {
        try
        {
            host.Open(exhibit);
            host.Game.Step(1 / 60.0);
            using var _ = host.Game.Enter();
            // SelectMany is lazy, so the script advances by one element between steps and can
            // react to what the last frame did.
            foreach (var picture in exhibit.Script(new InputDriver(host.Game)).SelectMany(act => act))
            {
                if (picture is not null)
                    Take(exhibit, picture);
                host.Game.Step(1 / 60.0);
            }
        }
        catch (Exception error) when (error is InputDriverException or ContentException)
        {
            // Ends only this exhibit's script; the remaining exhibits still run.
            _errors.Add($"{exhibit.Name}: {error.Message}");
        }
    }

    /// <summary>"WxH" at the end of a name gives the window's size in pixels.</summary>
    private void Take(Exhibit exhibit, string name)
    {
        // The name "menu 800x600" gives 800 by 600. An empty name has no such part and keeps the
        // current screen's size.
        var size = name.Split(' ')[^1].Split('x');
        var screen = size.Length == 2 && int.TryParse(size[0], CultureInfo.InvariantCulture, out var width)
            && int.TryParse(size[1], CultureInfo.InvariantCulture, out var height)
                ? new Screen(width, height)
                : new Screen(Screen.Width, Screen.Height);
        // An empty name leaves a trailing space, which is trimmed: "Widgets " becomes
        // "Widgets.png", and "Widgets menu" becomes "Widgets-menu.png".
        var path = Path.Combine(folder, $"{exhibit.Name} {name}".TrimEnd().Replace(' ', '-') + ".png");
        File.WriteAllBytes(path, host.Game.Drawing.CapturePng(screen));
        Console.WriteLine(path);

        // Mock-ups are looked up by the picture's name alone, without the exhibit's.
        var mockup = Path.Combine(AppContext.BaseDirectory, "mockups", name + ".png");
        if (File.Exists(mockup))
            PutBeside(path, mockup, Path.Combine(folder, $"{name}-beside.png"));
    }

    private static void PutBeside(string ours, string original, string path)
    {
        using var left = SKImage.FromEncodedData(original);
        using var right = SKImage.FromEncodedData(ours);
        // The mock-up sets the height, so a taller picture is cut off at the bottom.
        using var surface = SKSurface.Create(new SKImageInfo(left.Width + right.Width, left.Height));
        surface.Canvas.DrawImage(left, 0, 0, SKSamplingOptions.Default);
        surface.Canvas.DrawImage(right, left.Width, 0, SKSamplingOptions.Default);
        using var both = surface.Snapshot();
        using var data = both.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }
}
