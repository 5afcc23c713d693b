using System.Collections.Concurrent;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>The types that content names: components, elements and loaders, gathered from the engine and the given assemblies.</summary>
public sealed class Code
{
    private readonly Dictionary<string, Type?> _components = [];
    private readonly Dictionary<string, Type[]> _elements = [];
    private readonly ConcurrentDictionary<(string Family, string Name), Type?> _kinds = [];
    private readonly Type[] _types;

    public Code(params Assembly[] assemblies)
    {
        _types = [.. assemblies.Prepend(typeof(Code).Assembly).Distinct()
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsAbstract && !type.IsGenericTypeDefinition)];
        foreach (var type in _types.Where(type => type.IsSubclassOf(typeof(Component))))
            Learn(type);
        Loaders = [.. _types.Where(type => type.IsSubclassOf(typeof(AssetLoader)))
            .Select(type => (AssetLoader)Activator.CreateInstance(type)!)];
    }

    public IReadOnlyList<AssetLoader> Loaders { get; }

    /// <summary>All types that an object can be made of.</summary>
    internal IReadOnlyList<Type> Types => _types;

    /// <summary>
    /// The component of this name: "Button", or with as much of its namespace as tells it from others of the name
    /// ("MessageDialogs.MessageDialog"). Of two that it could mean, the one that lies less deep is meant.
    /// </summary>
    public Type? FindComponent(string name) => _components.GetValueOrDefault(name);

    /// <summary>
    /// The class of this name among those that derive from the family's, or the family itself. Two families may use one name.
    /// </summary>
    public Type? FindKind(string family, string name) => _kinds.GetOrAdd((family, name), kind =>
        Array.Find(_types, type => type.Name == kind.Name && Belongs(type, kind.Family)));

    /// <summary>The components that an element of templates brings, the one it is named after last.</summary>
    internal Type[]? FindElement(string name) => _elements.GetValueOrDefault(name);

    private static bool Belongs(Type? type, string family) => type is not null && (type.Name == family || Belongs(type.BaseType, family));

    private static Type? Shallower(Type? known, Type type)
    {
        var difference = (known?.FullName!.Count(letter => letter == '.') ?? 0) - type.FullName!.Count(letter => letter == '.');
        return difference < 0 ? known : difference > 0 ? type : null;
    }

    private void Learn(Type type)
    {
        // Every ending of the full name stands for the type, unless it could as well mean another one.
        var name = type.FullName!.Replace('+', '.');
        for (var start = 0; start >= 0; start = name.IndexOf('.', start) + 1)
        {
            var ending = name[start..];
            if (!_components.TryAdd(ending, type))
                _components[ending] = Shallower(_components[ending], type);
            if (!ending.Contains('.', StringComparison.Ordinal))
                break;
        }
        if (type.GetCustomAttribute<ElementAttribute>() is { } element)
            _elements.Add(element.Name, [.. element.With, type]);
    }
}
