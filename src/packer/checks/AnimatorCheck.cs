using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>Loads every animator, because those that only code refers to are not covered by the template check.</summary>
internal static class AnimatorCheck
{
    public static IEnumerable<ContentFault> Run(Library library)
    {
        foreach (var name in library.NamesOf<AnimatorController>())
        {
            ContentFault? found = null;
            try
            {
                library.Load<AnimatorController>(name);
            }
            catch (ContentFault fault)
            {
                found = fault;
            }
            if (found is not null)
                yield return found;
        }
    }
}
