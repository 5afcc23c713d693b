using System.Reflection;

namespace Orvane;

public static class ReflectionUtil
{
    /// <summary>Finds a type by full name in the game or the assemblies it references. Returns null if there is none.</summary>
    public static Type? GetType(string TypeName)
    {
        var game = GameHooks.Current.GetType().Assembly;
        return Type.GetType(TypeName)
            ?? game.GetType(TypeName)
            ?? game.GetReferencedAssemblies().Select(name => Find(name, TypeName)).FirstOrDefault(type => type is not null);
    }

    private static Type? Find(AssemblyName library, string typeName)
    {
        try
        {
            return Assembly.Load(library).GetType(typeName);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
