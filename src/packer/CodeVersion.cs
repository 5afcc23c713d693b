using Orvane.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Orvane.Packing;

/// <summary>
/// Cache versions of the slow steps: hashes of their source files, which the project embeds. An assembly's identity would not
/// do, because it changes with every referenced project and with the path of the checkout.
/// </summary>
internal static class CodeVersion
{
    private static readonly string Renderer = $"{typeof(SKSvg).Assembly} {typeof(SKCanvas).Assembly} {Sprite.PixelsPerUnit}";

    public static string Pictures { get; } = Of("pictures", Renderer);
    public static string Characters { get; } = Of("characters", Renderer);
    public static string Slides { get; } = Of("slides", Characters);
    public static string Sounds { get; } = Of("sounds");
    public static string Packages { get; } = Of("packages");

    private static string Of(string prefix, string libraries = "") => BuildCache.Hash(
        libraries,
        from name in typeof(CodeVersion).Assembly.GetManifestResourceNames().Order(StringComparer.Ordinal)
        where name.StartsWith(prefix + "/", StringComparison.Ordinal)
        select (name, Read(name)));

    private static byte[] Read(string resource)
    {
        using var stream = typeof(CodeVersion).Assembly.GetManifestResourceStream(resource)!;
        var data = new byte[stream.Length];
        stream.ReadExactly(data);
        return data;
    }
}
