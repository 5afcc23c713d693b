using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>The tables of templates and pictures that code asks for by name.</summary>
internal static class NamedAssetCheck
{
    public static IEnumerable<ContentFault> Run(Library library, Func<string, Source> sourceOf)
    {
        var places = new Dictionary<string, string>();
        var faults = new List<ContentFault>();
        foreach (var file in library.NamesOf<AssetSheet>())
        {
            var source = sourceOf($"assets/{file}.xml");
            try
            {
                foreach (var asset in library.Load<AssetSheet>(file).Assets.Where(asset => !places.TryAdd(asset.name, file)))
                    faults.Add(source.Fault($"\"{asset.name}\" stands in {places[asset.name]}.xml already."));
            }
            catch (ContentFault fault)
            {
                faults.Add(source.Fault(fault.Reason, fault.Line, fault.Column));
            }
        }
        return faults;
    }
}
