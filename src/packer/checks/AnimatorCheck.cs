using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>The states that code plays by name: nothing may refer to their file before they are needed.</summary>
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
