using SkiaSharp;

namespace Orvane.Engine;

/// <summary>An image. Its size is in canvas units, at two pixels per unit. The pixels are decoded when it is first drawn.</summary>
public sealed class Sprite : IDestroyable, IDisposable
{
    public const float PixelsPerUnit = 2;

    // Interpolating between mipmaps is 80 times slower.
    internal static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private byte[]? _encoded;
    private SKImage? _image;

    internal Sprite(string name, byte[] encoded, Margins slice)
    {
        Name = name;
        Slice = slice;
        _encoded = encoded;
        using var stream = new SKMemoryStream(encoded);
        using var codec = SKCodec.Create(stream) ?? throw new InvalidDataException("The file is not an image.");
        Width = codec.Info.Width / PixelsPerUnit;
        Height = codec.Info.Height / PixelsPerUnit;
    }

    public string Name { get; }
    public float Width { get; }
    public float Height { get; }

    /// <summary>The native memory that the pixels take, without mipmaps; 0 until they are decoded.</summary>
    public long DecodedBytes => _image?.Info.BytesSize64 ?? 0;

    /// <summary>Nine-slice borders, which keep their size when the sprite is stretched. All 0 if the sprite scales as a whole.</summary>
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

    /// <summary>Decodes the sprite in advance, on any thread. A damaged image is ignored here and reported when it is drawn.</summary>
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
        // Any colour type other than the platform's would be converted again on every draw.
        using var stream = new SKMemoryStream(_encoded);
        using var codec = SKCodec.Create(stream);
        using var bitmap =
            new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) != SKCodecResult.Success)
            throw new InvalidDataException($"The picture \"{Name}\" is damaged.");
        _encoded = null;
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }
}
