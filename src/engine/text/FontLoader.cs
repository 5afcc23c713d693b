using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Orvane.Engine;

internal sealed class FontLoader() : AssetLoader<Font>("fonts", ".ttf")
{
    private const string Fallback = "Fallback";

    // Typefaces are large and immutable, so all games that use the same package share them.
    private static readonly ConditionalWeakTable<Package, ConcurrentDictionary<string, Lazy<SKTypeface>>> Faces = [];

    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        var face = Faces.GetOrCreateValue(library.PackageOf(Type, name)!)
            .GetOrAdd(name, _ => new Lazy<SKTypeface>(() => ReadFace(read(Extension)!)));
        return new Font(face.Value, name == Fallback ? null : library.Find<Font>(Fallback));
    }

    private static SKTypeface ReadFace(byte[] data)
    {
        using var stored = SKData.CreateCopy(data);
        return SKTypeface.FromData(stored) ?? throw new InvalidDataException("The file is not a font.");
    }
}
