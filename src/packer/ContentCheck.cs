using System.Reflection;
using Orvane.Engine;
using Orvane.Packing.Checks;

namespace Orvane.Packing;

/// <summary>Opens what was packed as the game would, and names everything that does not fit together.</summary>
internal static class ContentCheck
{
    /// <param name="sourceOf">The source of a packed file, by its path.</param>
    public static IReadOnlyCollection<ContentFault> Run(string file, Func<string, Source> sourceOf)
    {
        using var package = Package.Open(file);
        using var game = new Game(new Library(new Code(Assembly.Load("Orvane.game")), package));
        using var _ = game.Enter();
        return
        [
            .. game.Library.NamesOf<Template>().SelectMany(name => Template.Check(game.Library, name)).DistinctBy(fault => fault.Message),
            .. AnimatorCheck.Run(game.Library),
            .. GlobalAssets.Check(game.Library),
            .. new RecordCheck(sourceOf).Run(),
            .. NamedAssetCheck.Run(game.Library, sourceOf),
        ];
    }
}
