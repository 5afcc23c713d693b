using System.Text;
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Packing;

/// <summary>
/// Renders each line of slides/NAME.txt, "figure | heading | text", as the picture "slides/NAME_0", "slides/NAME_1" and so on. The
/// figure is the name of a skin.
/// </summary>
internal sealed class SlideProcessor : ContentProcessor
{
    private const int Size = 540;
    private const int MaxLines = 4;
    private const float Margin = 44;
    private const float LineHeight = 36;
    private const string HeadingFont = "fonts/ExtraBold.ttf";
    private const string BodyFont = "fonts/Bold.ttf";

    private static readonly SKColor Ink = SKColor.Parse("#4A2C1A");

    public override string CacheVersion => CodeVersion.Slides;

    public override bool Accepts(Source source) => source is { Folder: "slides", Extension: ".txt" };

    public override IEnumerable<Source> Dependencies(Source source, IReadOnlyDictionary<string, Source> all) =>
    [
        all[HeadingFont],
        all[BodyFont],
        .. Read(source, all).SelectMany(slide => new CharacterProcessor().Dependencies(slide.Skin, all).Append(slide.Skin)),
    ];

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        using var headingFace = SKTypeface.FromData(SKData.CreateCopy(all[HeadingFont].Read()));
        using var bodyFace = SKTypeface.FromData(SKData.CreateCopy(all[BodyFont].Read()));
        using var headingFont = new SKFont(headingFace, 32) { Subpixel = true, LinearMetrics = true };
        using var bodyFont = new SKFont(bodyFace, 24) { Subpixel = true, LinearMetrics = true };
        foreach (var (index, (skin, heading, text)) in Read(source, all).Index())
        {
            var lines = Wrap(text, bodyFont).ToArray();
            if (lines.Length > MaxLines || !headingFont.ContainsGlyphs(heading) || !bodyFont.ContainsGlyphs(text))
                throw source.Fault("The text is longer than four lines, or the font lacks one of its characters.", index + 1);
            using var figure = SKImage.FromEncodedData(CharacterProcessor.DrawLargePortrait(skin, all));
            using var image = Raster.Draw((int)(Size * Sprite.PixelsPerUnit), (int)(Size * Sprite.PixelsPerUnit), Sprite.PixelsPerUnit,
                canvas =>
                {
                    DrawPaper(canvas);
                    canvas.DrawImage(figure, SKRect.Create(120, 14, 300, 300), new SKSamplingOptions(SKFilterMode.Linear));
                    using var paint = new SKPaint { Color = Ink, IsAntialias = true };
                    var top = 358 + (MaxLines - lines.Length) * LineHeight / 2;
                    canvas.DrawText(heading, Size / 2f, top, SKTextAlign.Center, headingFont, paint);
                    foreach (var (row, line) in lines.Index())
                        canvas.DrawText(line, Size / 2f, top + 46 + row * LineHeight, SKTextAlign.Center, bodyFont, paint);
                });
            yield return ($"pictures/{source.Stem}_{index}.png", image.ToPng());
        }
    }

    private static IEnumerable<(Source Skin, string Heading, string Text)> Read(Source source, IReadOnlyDictionary<string, Source> all) =>
        Encoding.UTF8.GetString(source.Read()).TrimEnd().Split('\n').Select((line, index) =>
            line.Split('|', StringSplitOptions.TrimEntries) is [var figure, var heading, var text]
            && all.TryGetValue($"characters/skins/{figure}.svg", out var skin)
                ? (skin, heading, text)
                : throw source.Fault("Expected \"figure | heading | text\", where the figure is a skin.", index + 1));

    /// <summary>A sheet of paper with a window of sky and meadow for the figure.</summary>
    private static void DrawPaper(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#F6E3BC") };
        canvas.DrawRoundRect(SKRect.Create(8, 4, Size - 16, Size - 8), 24, 24, paint);
        using var window = new SKRoundRect(SKRect.Create(28, 24, Size - 56, 288), 18);
        canvas.Save();
        canvas.ClipRoundRect(window, antialias: true);
        canvas.DrawColor(SKColor.Parse("#BFE6FA"));
        paint.Color = SKColors.White;
        foreach (var (x, y, radius) in new[] { (70, 110, 22), (100, 98, 30), (132, 112, 20), (420, 76, 18), (446, 66, 25), (472, 78, 16) })
            canvas.DrawCircle(x, y, radius, paint);
        paint.Color = SKColor.Parse("#9AD66F");
        canvas.DrawOval(Size / 2f, 330, 360, 90, paint);
        canvas.Restore();
        (paint.Color, paint.Style, paint.StrokeWidth) = (Ink, SKPaintStyle.Stroke, 4);
        canvas.DrawRoundRect(window, paint);
    }

    private static IEnumerable<string> Wrap(string text, SKFont font) =>
        LineBreaks.Wrap(text, [.. text.Select(letter => font.MeasureText([letter]))], Size - 2 * Margin + 4, spareLines: 1)
            .Select(line => text[line]);
}
