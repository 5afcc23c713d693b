using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// A picture. Its size is in canvas units; its pixels, two a unit, are decoded when it is drawn for the first time.
/// </summary>
public sealed class Sprite : IMortal, IDisposable
{
    public const float PixelsPerUnit = 2;

    // Smooth mipmaps cost 80 times as much.
    internal static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private byte[]? _encoded;
    private SKImage? _image;

    internal Sprite(string name, byte[] encoded, Margins slice)
    {
        Name = name;
        Slice = slice;
        _encoded = encoded;
        using var stream = new SKMemoryStream(encoded);
        using var codec = SKCodec.Create(stream) ?? throw new InvalidDataException("This is no picture.");
        Width = codec.Info.Width / PixelsPerUnit;
        Height = codec.Info.Height / PixelsPerUnit;
    }

    public string Name { get; }
    public float Width { get; }
    public float Height { get; }

    /// <summary>How much of each edge keeps its size when the picture is stretched; all 0 for a picture that scales as a whole.</summary>
    public Margins Slice { get; }
    public bool IsDestroyed { get; private set; }

    internal bool IsDecoded => _image is not null;
    internal SKImage Image => _image ??= Decode();

    public void Dispose()
    {
        IsDestroyed = true;
        _image?.Dispose();
        _image = null;
        _encoded = null;
    }

    /// <summary>Decodes it before it is drawn, on any thread. Whoever draws a damaged one hears of it.</summary>
    internal void Prepare()
    {
        try
        {
            _image ??= Decode();
        }
        catch (InvalidDataException)
        {
        }
    }

    private SKImage Decode()
    {
        // Anything but the platform's own colour type is converted again at each drawing.
        using var stream = new SKMemoryStream(_encoded);
        using var codec = SKCodec.Create(stream);
        using var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) != SKCodecResult.Success)
            throw new InvalidDataException($"The picture \"{Name}\" is damaged.");
        _encoded = null;
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }
}
