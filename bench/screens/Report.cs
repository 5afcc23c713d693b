namespace Orvane.Bench;

/// <summary>Prints the worst samples of each screen, the slowest screen first.</summary>
internal static class Report
{
    /// <summary>Returns whether every budget holds.</summary>
    public static bool Write(Samples[] tours)
    {
        var screens = tours.SelectMany(tour => tour.Openings).ToLookup(opening => opening.Screen);
        var idleFrames = tours.SelectMany(tour => tour.IdleFrames).ToLookup(idle => idle.Screen);

        Console.WriteLine($"{"",-36}{"opening, ms",-42}idle frame, ms");
        Console.WriteLine(
            $"{"",-34}{"first",7}{"(draw)",7}{"again",7}{"bare",7}{"server",7}{"ours",14}{"bare",7}{"bytes",7}{"mean",7}  slowest in");
        foreach (var screen in screens.OrderByDescending(openings => openings.Max(opening => opening.Time)))
        {
            var first = screen.Where(opening => opening.IsFirst).MaxBy(opening => opening.Time)!;
            var again = screen.Where(opening => !opening.IsFirst).MaxBy(opening => opening.Time);
            var idle = idleFrames[screen.Key].MaxBy(frame => frame.Time);
            var heap = idleFrames[screen.Key].MaxBy(frame => frame.MeanBytes);
            Console.WriteLine(
                $"{screen.Key,-34}{first.Time,7:0}{first.Draw,7:0}{again?.Time,7:0}{first.Bare,7:0}"
                + $"{first.Server,7:0}{idle?.Time,14:0.00}{idle?.Bare,7:0.00}{heap?.Bytes,7:0}{heap?.MeanBytes,7:0}"
                + $"  {screen.MaxBy(opening => opening.Time)!.Tour}");
        }

        Console.WriteLine();
        var unopened = Opener.Controllers.Select(Opener.TemplateOf).Where(name => !screens.Contains(name));
        Console.WriteLine($"Not measured: {string.Join(", ", unopened)}");
        return Check($"Over {Opening.Budget} ms to open", screens, opening => opening.Time > Opening.Budget)
            & Check($"Over {IdleFrame.Budget} ms in an idle frame", idleFrames, frame => frame.Time > IdleFrame.Budget)
            & Check("Allocating while idle", idleFrames, frame => frame.Bytes > 0);
    }

    private static bool Check<T>(string fault, ILookup<string, T> screens, Func<T, bool> isFaulty)
    {
        var names = screens.Where(samples => samples.Any(isFaulty)).Select(samples => samples.Key).Order(StringComparer.Ordinal).ToArray();
        Console.WriteLine($"{fault}: {(names.Length == 0 ? "none" : string.Join(", ", names))}");
        return names.Length == 0;
    }
}
