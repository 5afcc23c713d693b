using System.Text;
using System.Text.Json;
using System.Xml;
using System.Xml.Linq;
using Orvane.Engine;

namespace Orvane.Packing;

/// <summary>
/// Builds the skin of a character or an effect: a sprite sheet of its parts, the sheet's description and, unless content has one,
/// a template of the same name. Skins with "-" in their names are only bases for other skins.
/// </summary>
internal sealed class CharacterProcessor : ContentProcessor
{
    private const string Skins = "characters/skins/";

    public override string CacheVersion => CodeVersion.Characters;

    public override bool Accepts(Source source) =>
        source.Extension == ".svg" && source.Path.StartsWith(Skins, StringComparison.Ordinal)
            && !source.Path.Contains('-', StringComparison.Ordinal);

    public override IEnumerable<Source> Dependencies(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var chain = Chain(source, all);
        var pictures = chain.SelectMany(skin => CharacterSvg.PicturesIn(skin.Source, skin.Root, all)).Distinct();
        return [.. chain[..^1].Select(skin => skin.Source), RigOf(chain, all), .. pictures, .. OwnTemplate(source, all)];
    }

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var (drawing, rig, parts, box) = Assemble(source, all);
        var name = Path.GetFileName(source.Stem);
        var isCharacter = name.StartsWith("unit_", StringComparison.Ordinal) || name.StartsWith("enemy_", StringComparison.Ordinal);
        // Menus show a character at up to 2 canvas units per skin unit, battles at 0.7 times its scale. Effects are not scaled.
        var sheet = new CharacterSheet(Sprite.PixelsPerUnit * (isCharacter ? MathF.Max(1.5f, 0.7f * drawing.Scale) : 1));
        foreach (var (id, group) in drawing.Groups)
        {
            if (!parts.Contains(id.Split('.')[0]))
                throw source.Fault($"The rig has no part for \"{id}\".", ((IXmlLineInfo)group).LineNumber);
            sheet.Add(id, drawing.DrawingOf(group), box, (float?)group.Attribute("data-detail") ?? 1);
        }
        if (isCharacter)
            yield return ($"pictures/portraits/{name}.png",
                CharacterPortrait.Draw(drawing, parts, box, isCat: rig.Stem.EndsWith("/cat", StringComparison.Ordinal)));
        // Bosses, whose ids start at 101, are also shown full size in popups.
        if (name.StartsWith("enemy_1", StringComparison.Ordinal))
            yield return ($"pictures/portraits/large/{name}.png",
                CharacterPortrait.DrawLarge(drawing, parts, box));

        var (large, half) = sheet.Draw();
        yield return ($"{Skins}{name}.png", large);
        yield return ($"{Skins}{name}.half.png", half);
        yield return ($"{Skins}{name}.json", sheet.Describe(Path.GetFileName(rig.Stem), drawing.Scale));
        if (OwnTemplate(source, all).Length == 0)
            yield return ($"templates/{name}.xml", Encoding.UTF8.GetBytes($"<Template><SpritePlayer skin=\"{name}\"/></Template>"));
    }

    /// <summary>Renders the whole character in its rest pose as a PNG.</summary>
    public static byte[] DrawLargePortrait(Source skin, IReadOnlyDictionary<string, Source> all)
    {
        var (drawing, _, parts, box) = Assemble(skin, all);
        return CharacterPortrait.DrawLarge(drawing, parts, box);
    }

    private static (CharacterSvg Drawing, Source Rig, List<string> Parts, float[] Box) Assemble(
        Source source, IReadOnlyDictionary<string, Source> all)
    {
        var chain = Chain(source, all);
        var rig = RigOf(chain, all);
        var drawing = new CharacterSvg();
        foreach (var (skin, root) in chain)
            drawing.Merge(skin, root, all);
        using var parsed = JsonDocument.Parse(rig.Read());
        var parts = parsed.RootElement.GetProperty("parts").EnumerateArray().Select(part => part.GetProperty("name").GetString()!);
        var box = parsed.RootElement.GetProperty("box").EnumerateArray().Select(number => number.GetSingle());
        return (drawing, rig, [.. parts], [.. box]);
    }

    /// <summary>The skin and its bases, the root base first.</summary>
    private static List<(Source Source, XElement Root)> Chain(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var chain = new List<(Source, XElement)>();
        while (true)
        {
            if (chain.Exists(skin => skin.Item1 == source))
                throw source.Fault("The skin is its own base.");
            var root = source.ReadXml();
            chain.Insert(0, (source, root));
            if (root.Attribute("data-base") is not { } link)
                return chain;
            source = all.GetValueOrDefault($"{Skins}{link.Value}.svg") ?? throw source.Fault($"There is no skin \"{link.Value}\".");
        }
    }

    private static Source RigOf(List<(Source Source, XElement Root)> chain, IReadOnlyDictionary<string, Source> all)
    {
        var (source, root) = chain[0];
        var name = (string?)root.Attribute("data-rig") ?? throw source.Fault("A skin needs data-rig or data-base.");
        return all.GetValueOrDefault($"characters/rigs/{name}.json") ?? throw source.Fault($"There is no rig \"{name}\".");
    }

    private static Source[] OwnTemplate(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var name = Path.GetFileName(source.Stem);
        var file = $"/{name}.xml";
        return [.. all.Values.Where(other =>
            other.Path.EndsWith(file, StringComparison.Ordinal) && other.Folder == "templates" && TemplateProcessor.NameOf(other) == name)];
    }
}
