using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>Validates the tables of templates and sprites that code looks up by name.</summary>
internal static class NamedAssetCheck
{
    public static IEnumerable<ContentException> Run(Library library, Func<string, Source> sourceOf)
    {
        var places = new Dictionary<string, string>();
        var faults = new List<ContentException>();
        foreach (var file in library.NamesOf<AssetSheet>())
        {
            var source = sourceOf($"assets/{file}.xml");
            try
            {
                foreach (var asset in library.Load<AssetSheet>(file).Assets.Where(asset => !places.TryAdd(asset.name, file)))
                    faults.Add(source.Fault($"\"{asset.name}\" is already defined in {places[asset.name]}.xml."));
            }
            catch (ContentException fault)
            {
                faults.Add(source.Fault(fault.Reason, fault.Line, fault.Column));
            }
        }
        return faults;
    }
}
