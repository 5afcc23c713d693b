using System.Collections.Concurrent;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>A field or property that a template can fill.</summary>
internal sealed class Member
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const BindingFlags AnyPublic = BindingFlags.Instance | BindingFlags.Public;

    private static readonly ConcurrentDictionary<(Type, string), Member?> Public = [];
    private static readonly ConcurrentDictionary<(Type, string), Member?> Fields = [];
    private static readonly ConcurrentDictionary<Type, Dictionary<string, (Member Table, Type Entry)>> Tables = [];

    private readonly Action<object, object?> _set;

    private Member(FieldInfo field)
    {
        Name = field.Name;
        Type = field.FieldType;
        Get = field.GetValue;
        _set = field.SetValue;
    }

    private Member(PropertyInfo property)
    {
        Name = property.Name;
        Type = property.PropertyType;
        Get = property.GetValue;
        _set = property.SetValue;
    }

    public string Name { get; }
    public Type Type { get; }
    public Func<object, object?> Get { get; }

    public void Set(object target, object? value) => _set(target, value);

    /// <summary>Finds the public property or field that an attribute sets, ignoring case. Signals need no setter.</summary>
    public static Member? FindPublic(Type type, string name) => Public.GetOrAdd((type, name.ToUpperInvariant()), static key =>
    {
        var (type, name) = key;
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            if (property.Name.Equals(name, StringComparison.OrdinalIgnoreCase)
                && (property.SetMethod is { IsPublic: true } || IsSignal(property.PropertyType)))
                return new Member(property);
        }
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
                return new Member(field);
        }
        return null;
    });

    /// <summary>The field that an id fills: any field of the type or its bases with exactly this name.</summary>
    public static Member? FindField(Type type, string name) => Fields.GetOrAdd((type, name), static key =>
    {
        for (var type = key.Item1; type is not null && type != typeof(Component); type = type.BaseType)
        {
            if (type.GetField(key.Item2, Own) is { } field)
                return new Member(field);
        }
        return null;
    });

    /// <summary>
    /// Finds the field of the type or its bases that collects records of the named type: a list, or any type with a matching
    /// <c>Add</c> method.
    /// </summary>
    public static (Member Table, Type Entry)? FindTable(Type type, string entry) =>
        Tables.GetOrAdd(type, TablesOf).TryGetValue(entry, out var table) ? table : null;

    /// <summary>The table fields by record type name. Cached, because scanning the methods per element dominated compile time.</summary>
    private static Dictionary<string, (Member Table, Type Entry)> TablesOf(Type type)
    {
        var tables = new Dictionary<string, (Member, Type)>();
        for (var owner = type; owner is not null && owner != typeof(Component); owner = owner.BaseType)
        {
            foreach (var field in owner.GetFields(Own))
            {
                foreach (var method in field.FieldType.GetMember("Add", MemberTypes.Method, AnyPublic).Cast<MethodInfo>())
                {
                    if (method.GetParameters() is [{ ParameterType: { IsClass: true } record }]
                        && !record.IsAssignableTo(typeof(IDestroyable)))
                    {
                        tables.TryAdd(record.Name, (new Member(field), record));
                    }
                }
            }
        }
        return tables;
    }

    /// <summary>Finds a void method of the type or its bases. A null parameter type matches any type.</summary>
    public static MethodInfo? FindMethod(Type type, string name, Type?[] parameters)
    {
        for (var owner = type; owner is not null; owner = owner.BaseType)
        {
            foreach (var method in owner.GetMember(name, MemberTypes.Method, Own).Cast<MethodInfo>())
            {
                var actual = method.GetParameters();
                if (method.ReturnType == typeof(void) && actual.Length == parameters.Length
                    && actual.Zip(parameters).All(pair => pair.Second?.IsAssignableTo(pair.First.ParameterType) ?? true))
                {
                    return method;
                }
            }
        }
        return null;
    }

    public static bool IsSignal(Type type) =>
        type == typeof(Signal) || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Signal<>);
}
