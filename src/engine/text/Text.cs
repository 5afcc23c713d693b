using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Draws text in its rectangle. Its appearance usually comes from a named style.</summary>
[Element("Label")]
[Needs(typeof(Rectangle))]
public sealed class Text : Graphic, IPreferredSize
{
    /// <summary>Smaller text is unreadable, so a label overflows rather than shrink further.</summary>
    private const float MinShrunkSize = 12;

    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _stroke = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeJoin = SKStrokeJoin.Round,
        StrokeCap = SKStrokeCap.Round,
    };

    private string _content = "";
    private Font? _font;
    private float _textSize = 24;
    private float _lineSpacing = 0.9f;
    private Alignment _align;
    private bool _wraps;
    private bool _shrinks;
    private bool _isRich = true;
    private TextLayout? _layout;
    private Vector2 _laidOutBounds;

    public string Content
    {
        get => _content;
        set => Change(ref _content, value);
    }

    public Font? Font
    {
        get => _font;
        set => Change(ref _font, value);
    }

    public float TextSize
    {
        get => _textSize;
        set => Change(ref _textSize, value);
    }

    /// <summary>The distance between baselines, as a multiple of the font's line height.</summary>
    public float LineSpacing
    {
        get => _lineSpacing;
        set => Change(ref _lineSpacing, value);
    }

    public Alignment Align
    {
        get => _align;
        set => Change(ref _align, value);
    }

    /// <summary>Whether lines wrap at the rectangle's width. If false, they overflow.</summary>
    public bool Wraps
    {
        get => _wraps;
        set => Change(ref _wraps, value);
    }

    /// <summary>
    /// Whether the text is drawn smaller than <see cref="TextSize"/> when it does not fit the rectangle: its height if the text wraps,
    /// otherwise its width.
    /// </summary>
    public bool Shrinks
    {
        get => _shrinks;
        set => Change(ref _shrinks, value);
    }

    /// <summary>The text size after shrinking.</summary>
    public float DrawnSize => _font.IsAlive() ? LayOut().TextSize : _textSize;

    /// <summary>
    /// Whether &lt;color=red&gt;, &lt;size=30&gt;, &lt;b&gt; and &lt;i&gt; are parsed as markup. Turn it off for text that
    /// players wrote.
    /// </summary>
    public bool IsRich
    {
        get => _isRich;
        set => Change(ref _isRich, value);
    }

    /// <summary>The outline colour. Transparent means no outline.</summary>
    public Color Outline { get; set; } = Color.Clear;

    /// <summary>Null derives the width from the text size.</summary>
    public float? OutlineWidth { get; set; }

    /// <summary>Draws the outline a second time this far below the text, for a raised look. 0 turns it off.</summary>
    public float OutlineOffsetY { get; set; }

    /// <summary>The drop shadow's colour. Transparent means no shadow.</summary>
    public Color Shadow { get; set; } = Color.Clear;
    public Vector2 ShadowOffset { get; set; } = new(2, -2);

    /// <summary>
    /// The text colour on a disabled button, where no outline is drawn. Null means grey, except that an outlined text then keeps its look:
    /// it may lie on any background.
    /// </summary>
    public Color? Dimmed { get; set; }

    /// <summary>The width of the longest line without wrapping, and the height at the current width.</summary>
    public Vector2 PreferredSize => _font.IsAlive() ? new Vector2(LayOut().UnbrokenWidth, LayOut().Size.Y) : Vector2.Zero;

    /// <summary>Measures a text on one line in this label's style, excluding markup.</summary>
    public float WidthOf(ReadOnlySpan<char> text) => _font.IsAlive() ? TextLayout.Measure(text, _font, _textSize, _isRich) : 0;

    /// <summary>Breaks a text into lines of this label's width. A paragraph may take one extra line to keep its phrases whole.</summary>
    public string InsertLineBreaks(string text) =>
        _font.IsAlive() ? TextLayout.InsertLineBreaks(text, _font, _textSize, _isRich, Object.Rectangle!.Width) : text;

    /// <summary>The text's bounds, with a margin for outline and shadow.</summary>
    internal override Box? Bounds
    {
        get
        {
            if (_content.Length == 0 || !_font.IsAlive())
                return default(Box);
            var layout = LayOut();
            var corner = Corner(layout);
            return new Box(
                new Vector2(corner.X - _textSize, -corner.Y - layout.Size.Y - _textSize),
                new Vector2(corner.X + layout.Size.X + _textSize, -corner.Y + _textSize));
        }
    }

    internal override int? Appearance => _content.Length == 0 || !_font.IsAlive()
        ? 0
        : HashCode.Combine(
            HashCode.Combine(Color, IsDimmed, Dimmed), LayOut(), Object.Rectangle!.Box, Outline, OutlineWidth, OutlineOffsetY, Shadow,
            ShadowOffset);

    /// <summary>The box around the letters, without the font's spacing above the first line and below the last.</summary>
    internal Box? LetterBounds
    {
        get
        {
            if (_content.Length == 0 || !_font.IsAlive())
                return null;
            const float letterTop = 0.78f;
            const float letterBottom = 0.04f;
            var layout = LayOut();
            var (x, y) = Corner(layout);
            return new Box(
                new Vector2(x, -y - layout.Size.Y + (_font.Descent - letterBottom) * layout.TextSize),
                new Vector2(x + layout.Size.X, -y - (_font.Ascent - letterTop) * layout.TextSize));
        }
    }

    internal override void Draw(SKCanvas canvas)
    {
        if (Color.A <= 0 || _content.Length == 0 || !_font.IsAlive())
            return;
        var layout = LayOut();
        var (x, y) = Corner(layout);

        if (IsDimmed && (Dimmed is not null || Outline.A <= 0))
        {
            var dimmed = Dimmed ?? new Color(0.5f, 0.5f, 0.5f);
            _fill.Color = dimmed.WithAlpha(dimmed.A * Color.A).ToSkia();
            layout.Draw(canvas, _fill, x, y);
            return;
        }
        // Fade the layers as a group, so that the outline does not show through translucent glyphs.
        var fadesAsGroup = Color.A < 1 && (Outline.A > 0 || Shadow.A > 0);
        if (fadesAsGroup)
        {
            var edge = _textSize;
            _fill.Color = SKColors.White.WithAlpha(Color.ToSkia().Alpha);
            canvas.SaveLayer(new SKRect(x - edge, y - edge, x + layout.Size.X + edge, y + layout.Size.Y + edge), _fill);
        }

        if (Shadow.A > 0)
        {
            _fill.Color = Shadow.ToSkia();
            layout.Draw(canvas, _fill, x + ShadowOffset.X, y - ShadowOffset.Y);
        }
        if (Outline.A > 0)
        {
            _stroke.Color = Outline.ToSkia();
            _stroke.StrokeWidth = (OutlineWidth ?? Math.Max(4, _textSize * 0.22f)) * layout.TextSize / _textSize;
            if (OutlineOffsetY != 0)
                layout.Draw(canvas, _stroke, x, y + OutlineOffsetY);
            layout.Draw(canvas, _stroke, x, y);
        }
        _fill.Color = fadesAsGroup ? Color.WithAlpha(1).ToSkia() : Color.ToSkia();
        layout.DrawColored(canvas, _fill, x, y);
        if (fadesAsGroup)
            canvas.Restore();
    }

    protected override void OnDestroyed()
    {
        DiscardLayout();
        _fill.Dispose();
        _stroke.Dispose();
    }

    /// <summary>The upper left corner of the text, y down.</summary>
    private (float X, float Y) Corner(TextLayout layout)
    {
        var box = Object.Rectangle!.Box;
        var part = _align.ToFraction();
        var free = box.Size - layout.Size;
        return (box.Min.X + free.X * part.X, -box.Max.Y + free.Y * (1 - part.Y));
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        DiscardLayout();
        Object.Rectangle!.LayOutLater();
    }

    private void DiscardLayout()
    {
        _layout?.Dispose();
        _layout = null;
    }

    private TextLayout LayOut()
    {
        var size = Object.Rectangle!.Size;
        var bounds = new Vector2(
            _wraps || _shrinks && size.X > 0 ? size.X : float.PositiveInfinity,
            _wraps && _shrinks && size.Y > 0 ? size.Y : float.PositiveInfinity);
        if (_layout is not null && _laidOutBounds == bounds)
            return _layout;
        _laidOutBounds = bounds;
        for (var textSize = _textSize; ; textSize = Math.Max(textSize - 1, MinShrunkSize))
        {
            DiscardLayout();
            _layout = new TextLayout(
                _content, _font!, textSize, _lineSpacing, _isRich, _wraps ? bounds.X : float.PositiveInfinity, _align.ToFraction().X);
            if (!_shrinks || textSize <= MinShrunkSize || (_wraps ? _layout.Size.Y <= bounds.Y : _layout.Size.X <= bounds.X))
                return _layout;
        }
    }
}
