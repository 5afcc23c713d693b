using System.Reflection;
using Orvane.Engine;

namespace Orvane.Packing;

/// <summary>Opens what was packed as the game would, and names everything that does not fit together.</summary>
internal static class ContentCheck
{
    public static IReadOnlyCollection<ContentFault> Run(string file)
    {
        using var package = Package.Open(file);
        using var library = new Library(new Code(Assembly.Load("Orvane.game")), package);
        return [.. library.NamesOf<Template>().SelectMany(name => Template.Check(library, name)).DistinctBy(fault => fault.Message)];
    }
}
