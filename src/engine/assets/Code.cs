using System.Reflection;

namespace Orvane.Engine;

/// <summary>The types that content names: components, elements and loaders, gathered from the engine and the given assemblies.</summary>
public sealed class Code
{
    private readonly Dictionary<string, Type?> _components = [];
    private readonly Dictionary<string, Type?> _others = [];
    private readonly Dictionary<string, Type[]> _elements = [];

    public Code(params Assembly[] assemblies)
    {
        var types = assemblies.Prepend(typeof(Code).Assembly).Distinct()
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsAbstract && !type.IsGenericTypeDefinition)
            .ToArray();
        foreach (var type in types)
        {
            if (type.IsSubclassOf(typeof(Component)))
                Learn(type, _components);
            else if (!type.Name.StartsWith('<'))
                Learn(type, _others);
        }
        Loaders = [.. types.Where(type => type.IsSubclassOf(typeof(AssetLoader)))
            .Select(type => (AssetLoader)Activator.CreateInstance(type)!)];
    }

    public IReadOnlyList<AssetLoader> Loaders { get; }

    /// <summary>
    /// The component of this name: "Button", or with as much of its namespace as tells it from others of the name
    /// ("MessageDialogs.MessageDialog").
    /// </summary>
    public Type? FindComponent(string name) => _components.GetValueOrDefault(name);

    /// <summary>A class that is no component, by its name in the same manner: kinds of records are called by it.</summary>
    public Type? FindData(string name) => _others.GetValueOrDefault(name);

    /// <summary>The components that an element of templates brings, the one it is named after last.</summary>
    internal Type[]? FindElement(string name) => _elements.GetValueOrDefault(name);

    private void Learn(Type type, Dictionary<string, Type?> names)
    {
        // Every ending of the full name stands for the type, unless it could mean two.
        var name = type.FullName!.Replace('+', '.');
        for (var start = 0; start >= 0; start = name.IndexOf('.', start) + 1)
        {
            var ending = name[start..];
            if (!names.TryAdd(ending, type))
                names[ending] = null;
            if (!ending.Contains('.', StringComparison.Ordinal))
                break;
        }
        if (type.GetCustomAttribute<ElementAttribute>() is { } element)
            _elements.Add(element.Name, [.. element.With, type]);
    }
}
