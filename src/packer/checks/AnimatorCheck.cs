using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>Loads every animator, because those that only code refers to are not covered by the template check.</summary>
internal static class AnimatorCheck
{
    public static IEnumerable<ContentException> Run(Library library)
    {
        foreach (var name in library.NamesOf<AnimatorController>())
        {
            ContentException? found = null;
            try
            {
                library.Load<AnimatorController>(name);
            }
            catch (ContentException fault)
            {
                found = fault;
            }
            if (found is not null)
                yield return found;
        }
    }
}
