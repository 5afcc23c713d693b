using Orvane.Engine;
using Orvane.Packing.Checks;

namespace Orvane.Packing;

/// <summary>Loads the packed content as the game would and reports every inconsistency.</summary>
internal static class ContentCheck
{
    /// <param name="sourceOf">The source of a packed file, by its path.</param>
    public static IReadOnlyCollection<ContentException> Run(Library library, Func<string, Source> sourceOf) =>
        [
            .. Styles.Check(library)
                .Concat(library.NamesOf<Template>().SelectMany(name => Template.Check(library, name)))
                .DistinctBy(fault => fault.Message),
            .. ScreenNameCheck.Run(library),
            .. AnimatorCheck.Run(library),
            .. GlobalAssets.Check(library),
            .. new RecordCheck(sourceOf).Run(),
            .. NamedAssetCheck.Run(library, sourceOf),
        ];

    /// <summary>Content without the first scene, such as a test's few files, is not a whole game.</summary>
    public static bool IsWholeGame(Library library) => library.Has(typeof(Template), "Application");
}
