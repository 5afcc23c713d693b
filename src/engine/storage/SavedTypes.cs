/*
 * Walks the field types and subtypes reachable from a root class and fills two maps, type to
 * stored name and back. The constructor does all the work: Register sorts each type into a case,
 * RegisterFields recurses into its fields and subtypes, and Allow enters the names. Afterwards
 * Find and NameOf only read the maps. Unsavable types add a message to Faults instead of throwing,
 * so one pass collects them.
 */
using System.Reflection;

namespace Orvane.Engine;

/// <summary>
/// The allow-list of types in saved records: the record classes and, transitively, the types of their saved fields. No other type
/// is ever instantiated from saved data.
/// </summary>
public sealed class SavedTypes
{
    private static readonly Type[] Collections =
        [typeof(List<>), typeof(Dictionary<,>), typeof(HashSet<>), typeof(Queue<>), typeof(Stack<>)];

    private readonly Dictionary<string, Type> _types = [];
    private readonly Dictionary<Type, string> _names = [];
    private readonly HashSet<Type> _seen = [];
    private readonly List<string> _faults = [];
    private readonly ILookup<Type, Type> _subtypes;

    /// <param name="root">The base class of all records.</param>
    public SavedTypes(TypeRegistry types, Type root)
    {
        // Indexed by base class and interface, so that a field declared as a base type also leads
        // to its derived types.
        _subtypes = types.Types
            .Where(type => !type.IsValueType && !type.IsAssignableTo(typeof(IDestroyable)) && !type.IsSubclassOf(typeof(Delegate)))
            .SelectMany(type => SupertypesOf(type).Select(supertype => (supertype, type)))
            .ToLookup(pair => pair.supertype, pair => pair.type);
        // Register never calls Allow for these, so they are entered here, the generic ones as open
        // definitions.
        foreach (var type in (Type[])[.. Collections, .. Primitives.Types, typeof(object), typeof(Nullable<>)])
            Allow(type);
        Register(root, root.Name);
    }

    /// <summary>A message for each field that cannot be saved and is not marked <see cref="NotSavedAttribute"/>.</summary>
    public IReadOnlyList<string> Faults => _faults;

    internal Type? Find(string name) => _types.GetValueOrDefault(name);

    /// <summary>
    /// Generic types are named by their definition: List&lt;&gt; is found, but List&lt;int&gt;
    /// throws.
    /// </summary>
    internal string NameOf(Type type) =>
        _names.TryGetValue(type, out var name) ? name : throw new InvalidOperationException($"A {type} can't be saved.");

    internal static bool IsCollection(Type type) =>
        type.IsArray || type.IsGenericType && Array.IndexOf(Collections, type.GetGenericTypeDefinition()) >= 0;

    private static bool IsFrameworkType(Type type) =>
        type.Assembly == typeof(object).Assembly || type.Namespace!.StartsWith("System", StringComparison.Ordinal);

    private static IEnumerable<Type> SupertypesOf(Type type)
    {
        for (var supertype = type.BaseType; supertype is not null && supertype != typeof(object); supertype = supertype.BaseType)
            yield return supertype;
        foreach (var face in type.GetInterfaces())
            yield return face;
    }

    private void Register(Type type, string where)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Marking a type before descending ends cycles, such as a class with a field of its own
        // type. A fault therefore names only the first place that led to the type.
        if (type == typeof(object) || Primitives.Is(type) || !_seen.Add(type))
            return;

        if (type.IsArray && type.GetArrayRank() == 1)
        {
            Register(type.GetElementType()!, where);
        }
        else if (IsCollection(type) || type.IsInterface && type.Namespace!.StartsWith("System.Collections", StringComparison.Ordinal))
        {
            foreach (var argument in type.GenericTypeArguments)
                Register(argument, where);
        }
        else if (type.IsEnum)
        {
            Allow(type);
        }
        else if (type.IsAssignableTo(typeof(IDestroyable)))
        {
            _faults.Add(
                $"{where} holds a {type.Name}, which lives in the scene or in a package. "
                + "Keep its id or name, or mark the field [NotSaved].");
        }
        else if (!type.IsValueType
            && SupertypesOf(type).Prepend(type).FirstOrDefault(supertype => supertype.IsClass && IsFrameworkType(supertype)) is { } foreign)
        {
            // SupertypesOf stops before object and IsClass skips interfaces, so implementing
            // IComparable is accepted, but deriving from List<T> is not.
            _faults.Add($"{where} holds a {type.Name}; the insides of a {foreign.Name} can't be saved.");
        }
        else
        {
            RegisterFields(type);
        }
    }

    private void RegisterFields(Type type)
    {
        Allow(type.IsGenericType ? type.GetGenericTypeDefinition() : type);
        foreach (var (name, field) in SavedFields.Of(type).Fields)
            Register(field.FieldType, $"{type.Name}.{name}");
        // A field of this type may hold any of these at run time, so their fields must be
        // registered too.
        foreach (var kind in _subtypes[type])
            Register(kind, kind.Name);
    }

    private void Allow(Type type)
    {
        // Two closed forms of a generic type arrive here as the same definition, so a repeat is no
        // fault.
        if (!_names.TryAdd(type, type.GetCustomAttribute<SavedAsAttribute>()?.Name ?? type.FullName!))
            return;
        // On a clash, Find keeps returning the type that came first.
        if (!_types.TryAdd(_names[type], type))
            _faults.Add($"{type.FullName} and {_types[_names[type]].FullName} are saved under the same name.");
    }
}
