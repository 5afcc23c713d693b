/*
 * Builds a Skin from its JSON, two PNG sheets and the rig it names. The rig is loaded first
 * because the cells are grouped by its part indices.
 */
using System.Text.Json;
using SkiaSharp;

namespace Orvane.Engine;

internal sealed class SkinLoader() : AssetLoader<Skin>("characters/skins", ".json")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        using var document = JsonDocument.Parse(read(Extension));
        var root = document.RootElement;
        var rig = library.Load<Rig>(root.GetProperty("rig").GetString()!);
        // A list for every part, so that a part without cells still gets an empty array at its
        // index.
        var cells = rig.Parts.Select(_ => new List<SkinCell>()).ToArray();
        foreach (var cell in root.GetProperty("cells").EnumerateObject())
        {
            // "hand.fist" is the cell "fist" of the part "hand"; "hand" alone is its default
            // picture. Further dots stay in the cell's name.
            var names = cell.Name.Split('.', 2);
            var numbers = cell.Value.EnumerateArray().Select(number => number.GetSingle()).ToArray();
            // Counts the parts before the match, which is its index. An unknown name gives the
            // number of parts, and the next line throws.
            var part = rig.Parts.TakeWhile(part => part.Name != names[0]).Count();
            cells[part].Add(new SkinCell(
                names.Length > 1 ? names[1] : "",
                SKRect.Create(numbers[0], numbers[1], numbers[2], numbers[3]),
                SKRect.Create(numbers[4], numbers[5], numbers[6], numbers[7])));
        }
        return new Skin(
            name, rig, root.GetProperty("scale").GetSingle(), root.GetProperty("density").GetSingle(),
            new Sprite(name, read(".png")!, default), new Sprite(name, read(".half.png")!, default),
            [.. cells.Select(part => part.ToArray())]);
    }
}
