using System.Diagnostics;
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Desktop;

/// <summary>Plays every tour and lays out all pictures on one sheet, each tour on its own rows.</summary>
internal static class ContactSheet
{
    private const int Columns = 8;
    private const int Width = 240;
    private const int Height = 426;
    private const int Gap = 8;
    private const int Caption = 22;

    /// <summary>Returns 0 if all tours passed. The sheet is written either way.</summary>
    public static int Write(string file)
    {
        const string tours = "tests/tours";
        if (!Directory.Exists(tours))
        {
            Console.Error.WriteLine($"There is no folder {tours} here.");
            return 2;
        }

        var folder = Directory.CreateTempSubdirectory("milfio-sheet-").FullName;
        var names = Directory.GetFiles(tours, "*.tour").Order(StringComparer.Ordinal).ToArray();
        var failures = names.AsParallel().WithDegreeOfParallelism(4)
            .Count(tour => Play(tour, Path.Combine(folder, Path.GetFileNameWithoutExtension(tour))) != 0);
        Draw(file, names.Select(tour => Path.Combine(folder, Path.GetFileNameWithoutExtension(tour))).Where(Directory.Exists));
        Directory.Delete(folder, recursive: true);
        Console.WriteLine(Path.GetFullPath(file));
        return failures == 0 ? 0 : 1;
    }

    /// <summary>Runs one tour in its own process, with its own data folder.</summary>
    private static int Play(string tour, string pictures)
    {
        var program = Environment.ProcessPath!;
        string[] self = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [typeof(ContactSheet).Assembly.Location] : [];
        using var process = Process.Start(program, [.. self, "--tour", tour, "--pictures", pictures, "--data", pictures + "-player"]);
        process.WaitForExit();
        return process.ExitCode;
    }

    private static void Draw(string file, IEnumerable<string> folders)
    {
        var rows = folders
            .SelectMany(folder => Directory.GetFiles(folder, "*.png").OrderBy(File.GetLastWriteTimeUtc).Chunk(Columns))
            .ToArray();
        using var surface = SKSurface.Create(new SKImageInfo(
            Gap + Columns * (Width + Gap), Math.Max(1, Gap + rows.Length * (Height + Caption + Gap))));
        surface.Canvas.Clear(SKColors.White);
        using var package = Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));
        using var face = SKTypeface.FromStream(new MemoryStream(package.Read("fonts/Bold.ttf")!));
        using var font = new SKFont(face, 16);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        for (var row = 0; row < rows.Length; row++)
        {
            for (var column = 0; column < rows[row].Length; column++)
            {
                var (x, y) = (Gap + column * (Width + Gap), Gap + row * (Height + Caption + Gap));
                using var picture = SKImage.FromEncodedData(rows[row][column]);
                surface.Canvas.DrawImage(
                    picture, SKRect.Create(x, y, Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
                surface.Canvas.DrawText(
                    Path.GetFileNameWithoutExtension(rows[row][column]), x, y + Height + 16, SKTextAlign.Left, font, ink);
            }
        }
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }
}
