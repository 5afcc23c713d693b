using System.Collections.Concurrent;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>
/// The types that content can name (components, elements and loaders), collected from the engine and the given assemblies.
/// </summary>
public sealed class TypeRegistry
{
    private readonly Dictionary<string, Type?> _components = [];
    private readonly Dictionary<string, Type[]> _elements = [];
    private readonly ConcurrentDictionary<(string Family, string Name), Type?> _kinds = [];
    private readonly Type[] _types;

    public TypeRegistry(params Assembly[] assemblies)
    {
        _types = [.. assemblies.Prepend(typeof(TypeRegistry).Assembly).Distinct()
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsAbstract && !type.IsGenericTypeDefinition)];
        foreach (var type in _types.Where(type => type.IsSubclassOf(typeof(Component))))
            Register(type);
        Loaders = [.. _types.Where(type => type.IsSubclassOf(typeof(AssetLoader)))
            .Select(type => (AssetLoader)Activator.CreateInstance(type)!)];
    }

    public IReadOnlyList<AssetLoader> Loaders { get; }

    /// <summary>All concrete types.</summary>
    internal IReadOnlyList<Type> Types => _types;

    /// <summary>
    /// Finds a component by name ("Button"), with as much of its namespace as is needed to disambiguate it
    /// ("MessageDialogs.MessageDialog"). Of two matches, the one with the shorter namespace wins.
    /// </summary>
    public Type? FindComponent(string name) => _components.GetValueOrDefault(name);

    /// <summary>Finds the class with this name that is, or derives from, the class named <paramref name="family"/>.</summary>
    public Type? FindKind(string family, string name) => _kinds.GetOrAdd((family, name), kind =>
        Array.Find(_types, type => type.Name == kind.Name && DerivesFrom(type, kind.Family)));

    /// <summary>The components that a template element adds, the one it is named after last.</summary>
    internal Type[]? FindElement(string name) => _elements.GetValueOrDefault(name);

    private static bool DerivesFrom(Type? type, string family) =>
        type is not null && (type.Name == family || DerivesFrom(type.BaseType, family));

    private static Type? Shallower(Type? known, Type type)
    {
        var difference = (known?.FullName!.Count(letter => letter == '.') ?? 0) - type.FullName!.Count(letter => letter == '.');
        return difference < 0 ? known : difference > 0 ? type : null;
    }

    private void Register(Type type)
    {
        // Register every suffix of the full name. An ambiguous suffix maps to null.
        var name = type.FullName!.Replace('+', '.');
        for (var start = 0; start >= 0; start = name.IndexOf('.', start) + 1)
        {
            var suffix = name[start..];
            if (!_components.TryAdd(suffix, type))
                _components[suffix] = Shallower(_components[suffix], type);
            if (!suffix.Contains('.', StringComparison.Ordinal))
                break;
        }
        if (type.GetCustomAttribute<ElementAttribute>() is { } element)
            _elements.Add(element.Name, [.. element.With, type]);
    }
}
