using System.Globalization;
using System.Text;

namespace Orvane.Engine;

internal sealed class SpriteLoader() : AssetLoader<Sprite>("pictures", ".png")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        var slice = default(Margins);
        if (read(".slice") is { } text)
        {
            var parts = Encoding.UTF8.GetString(text).Split(' ').Select(part => float.Parse(part, CultureInfo.InvariantCulture)).ToArray();
            slice = new Margins(parts[0], parts[1], parts[2], parts[3]);
        }
        return new Sprite(name, read(Extension)!, slice) { Half = read(".half") is { } half ? new Sprite(name, half, default) : null };
    }
}
