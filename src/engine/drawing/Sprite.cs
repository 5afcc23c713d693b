using System.Buffers.Binary;
using System.Numerics;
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
        // Reading the header is far cheaper than opening a decoder, which copies the file.
        if (encoded is not [0x89, (byte)'P', (byte)'N', (byte)'G', ..] or { Length: < 24 })
            throw new InvalidDataException("The file is not a PNG image.");
        Width = BinaryPrimitives.ReadInt32BigEndian(encoded.AsSpan(16)) / PixelsPerUnit;
        Height = BinaryPrimitives.ReadInt32BigEndian(encoded.AsSpan(20)) / PixelsPerUnit;
    }

    public string Name { get; }
    public float Width { get; }
    public float Height { get; }

    /// <summary>The native memory that the pixels take, without mipmaps; 0 until they are decoded.</summary>
    public long DecodedBytes => (_image?.Info.BytesSize64 ?? 0) + (Half?.DecodedBytes ?? 0);

    /// <summary>Nine-slice borders, which keep their size when the sprite is stretched. All 0 if the sprite scales as a whole.</summary>
    public Margins Slice { get; }
    public bool IsDestroyed { get; private set; }

    /// <summary>
    /// The same picture at one pixel per unit, or null. Ordinary displays show no more than that, and a backdrop is ready in 10 ms
    /// instead of 60, in a fifth of the memory.
    /// </summary>
    internal Sprite? Half { get; init; }

    internal bool IsDecoded => _image is not null;

    /// <summary>Whether every pixel is opaque. False until the sprite is decoded.</summary>
    internal bool IsOpaque { get; private set; }
    internal SKImage Image => _image ??= Decode();

    public void Dispose()
    {
        IsDestroyed = true;
        _image?.Dispose();
        _image = null;
        _encoded = null;
        Half?.Dispose();
    }

    /// <summary>Picks this sprite or its half-size copy, to be stretched over an area of this size in local units.</summary>
    internal Sprite Choose(Vector2 size, in Matrix3x2 toPixels)
    {
        // Enlarging by up to a tenth is not noticeable.
        const float mostPixelsPerUnit = 1.1f;
        var isHalfEnough = Half is not null
            && Vector2.TransformNormal(new(size.X, 0), toPixels).Length() <= Width * mostPixelsPerUnit
            && Vector2.TransformNormal(new(0, size.Y), toPixels).Length() <= Height * mostPixelsPerUnit;
        return isHalfEnough ? Half! : this;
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
        using var codec = SKCodec.Create(stream) ?? throw Damaged();
        using var bitmap =
            new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) != SKCodecResult.Success)
            throw Damaged();
        _encoded = null;
        using (var pixels = bitmap.PeekPixels())
            IsOpaque = pixels.ComputeIsOpaque();
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    private InvalidDataException Damaged() => new($"The picture \"{Name}\" is damaged.");
}
