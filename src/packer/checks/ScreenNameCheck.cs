using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>Checks that every screen that the game opens by name has a template.</summary>
internal static class ScreenNameCheck
{
    public static IEnumerable<ContentException> Run(Library library)
    {
        if (!ContentCheck.IsWholeGame(library))
            yield break;

        foreach (var field in typeof(ScreenNames).GetFields())
        {
            var name = (string)field.GetRawConstantValue()!;
            if (library.Has(typeof(Template), name))
                continue;
            yield return new ContentException(
                $"{nameof(ScreenNames)}.cs", 1, 1, $"There is no template \"{name}\" for {nameof(ScreenNames)}.{field.Name}.");
        }
    }
}
