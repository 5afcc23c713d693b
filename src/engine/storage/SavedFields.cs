using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Orvane.Engine;

/// <summary>The saved fields of a type: its own first, then those of its base types.</summary>
internal sealed class SavedFields
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, SavedFields> Cache = [];

    private readonly ConstructorInfo? _constructor;
    private readonly Type _type;

    private SavedFields(Type type)
    {
        _type = type;
        _constructor = type.GetConstructor(Own & ~BindingFlags.DeclaredOnly, []);
        var names = new HashSet<string>();
        var fields = new List<(string, FieldInfo)>();
        for (var owner = type; owner is not null && owner != typeof(object); owner = owner.BaseType)
        {
            foreach (var field in owner.GetFields(Own).Where(IsSaved))
            {
                // "<Name>k__BackingField" is the property Name. A base may have a private field of the same name.
                var name = field.GetCustomAttribute<SavedAsAttribute>()?.Name
                    ?? (field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>', StringComparison.Ordinal)] : field.Name);
                if (!names.Add(name))
                    name = $"{owner.Name}.{name}";
                fields.Add((name, field));
            }
        }
        Fields = [.. fields];
    }

    public (string Name, FieldInfo Field)[] Fields { get; }

    public static SavedFields Of(Type type) => Cache.GetOrAdd(type, static type => new SavedFields(type));

    public FieldInfo? Find(string name) => Array.Find(Fields, field => field.Name == name).Field;

    /// <summary>
    /// Creates an instance with the parameterless constructor, which initialises fields missing from the data. Without such a
    /// constructor all fields start as default values.
    /// </summary>
    public object CreateInstance() => _constructor?.Invoke([]) ?? RuntimeHelpers.GetUninitializedObject(_type);

    private static bool IsSaved(FieldInfo field) =>
        !field.IsDefined(typeof(NotSavedAttribute))
        && !(field.FieldType.GetElementType() ?? field.FieldType).IsSubclassOf(typeof(Delegate));
}
