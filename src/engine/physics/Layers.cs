using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>
/// The layer names and the collision matrix, from <c>physics/layers.xml</c>. Without that file layers are unnamed and all
/// collide.
/// </summary>
public sealed class Layers
{
    public const int Count = 31;

    private readonly Dictionary<string, int> _numbers = [];
    private readonly int[] _meets = new int[Count];

    internal Layers() => Array.Fill(_meets, int.MaxValue);

    internal Layers(string file, XElement root)
    {
        var layers = root.Elements("Layer").ToArray();
        if (layers.Length > Count)
            throw Location.Of(file, layers[Count]).Fault($"There can be {Count} layers.");
        for (var i = 0; i < layers.Length; i++)
            _numbers[(string?)layers[i].Attribute("name") ?? ""] = i;

        for (var i = 0; i < layers.Length; i++)
        {
            if (layers[i].Attribute("meets") is not { } meets)
                continue;
            foreach (var name in meets.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (Find(name) is not { } other)
                    throw Location.Of(file, meets).Fault($"There is no layer \"{name}\".");
                _meets[i] |= 1 << other;
                _meets[other] |= 1 << i;
            }
        }
    }

    /// <summary>The number of a layer, or null if there is no layer with this name.</summary>
    public int? Find(string name) => _numbers.TryGetValue(name, out var number) ? number : null;

    /// <summary>Bit n is set if the layer collides with layer n.</summary>
    internal int MaskOf(int layer) => _meets[layer];
}

internal sealed class LayersLoader() : AssetLoader<Layers>("physics", ".xml")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        var file = PathOf(name) + Extension;
        return new Layers(file, ContentXml.Read(file, read(Extension)!));
    }
}
