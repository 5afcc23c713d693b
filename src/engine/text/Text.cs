using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Orvane.Engine;

public enum Alignment
{
    Center,
    Left,
    Right,
    Top,
    Bottom,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
}

/// <summary>Writes its content into its rectangle. How it looks usually comes from a named style.</summary>
[Element("Label")]
[Needs(typeof(Rectangle))]
public sealed class Text : Graphic
{
    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _stroke = new()
    {
        IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
    };

    private readonly List<(SKTextBlob Blob, float X, float Y)> _runs = [];
    private (string, Font?, float, float, Alignment, bool, Vector2) _laidOut;

    public string Content { get; set; } = "";
    public Font? Font { get; set; }
    public float TextSize { get; set; } = 24;

    /// <summary>Line to line, as a multiple of the font's own distance.</summary>
    public float LineSpacing { get; set; } = 0.9f;
    public Alignment Align { get; set; }

    /// <summary>Whether a line that is too long for the rectangle goes on in the next one; else it hangs over.</summary>
    public bool Wraps { get; set; }

    /// <summary>Drawn behind the letters, <see cref="OutlineWidth"/> wide; clear for none.</summary>
    public Color Outline { get; set; } = Color.Clear;
    public float OutlineWidth { get; set; } = 5;

    /// <summary>How far below the letters the outline is drawn once more, so that they stand on their ground.</summary>
    public float Standing { get; set; }

    internal override void Draw(SKCanvas canvas)
    {
        if (Color.A <= 0 || Content.Length == 0 || !Font.IsAlive())
            return;
        LayOut();

        if (Outline.A > 0)
        {
            _stroke.Color = Outline.WithAlpha(Outline.A * Color.A).ToSkia();
            _stroke.StrokeWidth = OutlineWidth;
            if (Standing != 0)
                DrawRuns(canvas, _stroke, Standing);
            DrawRuns(canvas, _stroke, 0);
        }
        _fill.Color = Color.ToSkia();
        DrawRuns(canvas, _fill, 0);
    }

    protected override void OnDestroyed()
    {
        Forget();
        _fill.Dispose();
        _stroke.Dispose();
    }

    private void DrawRuns(SKCanvas canvas, SKPaint paint, float below)
    {
        foreach (var (blob, x, y) in _runs)
            canvas.DrawText(blob, x, y + below, paint);
    }

    private void Forget()
    {
        foreach (var run in _runs)
            run.Blob.Dispose();
        _runs.Clear();
    }

    private void LayOut()
    {
        var size = Object.Rectangle!.Size;
        var wanted = (Content, Font, TextSize, LineSpacing, Align, Wraps, size);
        if (wanted == _laidOut)
            return;
        _laidOut = wanted;
        Forget();

        using var font = Font!.At(TextSize);
        var metrics = font.Metrics;
        var step = (metrics.Descent - metrics.Ascent + metrics.Leading) * LineSpacing;
        var lines = Lines(size.X);
        var height = step * (lines.Count - 1) + metrics.Descent - metrics.Ascent;
        var box = Object.Rectangle.Box;

        var top = Align switch
        {
            Alignment.Top or Alignment.TopLeft or Alignment.TopRight => -box.Max.Y,
            Alignment.Bottom or Alignment.BottomLeft or Alignment.BottomRight => -box.Min.Y - height,
            _ => -box.Center.Y - height / 2,
        };
        foreach (var line in lines)
        {
            var width = line.Sum(run => run.Width);
            var x = Align switch
            {
                Alignment.Left or Alignment.TopLeft or Alignment.BottomLeft => box.Min.X,
                Alignment.Right or Alignment.TopRight or Alignment.BottomRight => box.Max.X - width,
                _ => box.Center.X - width / 2,
            };
            foreach (var run in line)
            {
                using var face = new SKFont(run.Face, TextSize) { Subpixel = true, Edging = SKFontEdging.Antialias };
                if (SKTextBlob.Create(run.Text, face) is { } blob)
                    _runs.Add((blob, x, top - metrics.Ascent));
                x += run.Width;
            }
            top += step;
        }
    }

    private List<List<Run>> Lines(float room)
    {
        var lines = new List<List<Run>>();
        foreach (var paragraph in Content.ReplaceLineEndings("\n").Split('\n'))
        {
            var line = new List<Run>();
            var width = 0f;
            lines.Add(line);
            foreach (var rune in paragraph.EnumerateRunes())
            {
                var (face, character) = Font!.FaceFor(rune.Value);
                using var font = new SKFont(face, TextSize);
                var letter = new Rune(character).ToString();
                var advance = font.MeasureText(letter);
                if (Wraps && width + advance > room && line.Count > 0)
                {
                    line = [];
                    width = 0;
                    lines.Add(line);
                }
                width += advance;
                if (line.Count > 0 && line[^1].Face == face)
                    line[^1] = new Run(face, line[^1].Text + letter, line[^1].Width + advance);
                else
                    line.Add(new Run(face, letter, advance));
            }
        }
        return lines;
    }

    private sealed record Run(SKTypeface Face, string Text, float Width);
}
