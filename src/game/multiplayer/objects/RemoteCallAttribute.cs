using System.Collections.Concurrent;
using System.Reflection;
using Orvane.Rooms;

namespace Orvane.Netplays;

/// <summary>
/// Lets the players of a room call a method of a component on a shared object by name. A last parameter of type <see
/// cref="RoomPlayer"/> receives the caller. Argument types are checked before the call; the method must validate the values.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RemoteCallAttribute : Attribute
{
    /// <summary>Whether players may call it on an object that they neither control nor command as the master.</summary>
    public bool ByAnyone { get; init; }
}

/// <summary>Cached reflection data of a <see cref="RemoteCallAttribute"/> method.</summary>
internal sealed class RemoteMethod
{
    /// <summary>Keyed by type, not by name, so that the names a peer makes up do not fill it.</summary>
    private static readonly ConcurrentDictionary<Type, Dictionary<string, RemoteMethod>> Cache = [];

    private readonly MethodInvoker _invoker;
    private readonly Type[] _parameters;
    private readonly bool[] _isNullable;
    private readonly bool _wantsCaller;

    private RemoteMethod(MethodInfo method)
    {
        _invoker = MethodInvoker.Create(method);
        IsOpen = method.GetCustomAttribute<RemoteCallAttribute>()!.ByAnyone;
        var parameters = method.GetParameters();
        _wantsCaller = parameters is [.., { ParameterType: var last }] && last == typeof(RoomPlayer);
        if (_wantsCaller)
            parameters = parameters[..^1];
        var nullability = new NullabilityInfoContext();
        _parameters = [.. parameters.Select(parameter => parameter.ParameterType)];
        _isNullable = [.. parameters.Select(parameter => nullability.Create(parameter).WriteState == NullabilityState.Nullable)];
    }

    /// <inheritdoc cref="RemoteCallAttribute.ByAnyone"/>
    public bool IsOpen { get; }

    public static RemoteMethod? Find(Type type, string name) => Cache.GetOrAdd(type, FindAll).GetValueOrDefault(name);

    private static Dictionary<string, RemoteMethod> FindAll(Type component)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var methods = new Dictionary<string, RemoteMethod>();
        for (var type = component; type != typeof(Component) && type is not null; type = type.BaseType)
        {
            foreach (var method in type.GetMethods(own).Where(method => method.IsDefined(typeof(RemoteCallAttribute))))
                methods.TryAdd(method.Name, new RemoteMethod(method));
        }
        return methods;
    }

    public bool Accepts(object?[] arguments)
    {
        if (arguments.Length != _parameters.Length)
            return false;
        for (var i = 0; i < arguments.Length; i++)
        {
            if (arguments[i] is { } argument ? !_parameters[i].IsInstanceOfType(argument) : !_isNullable[i])
                return false;
            if (arguments[i] is string[] texts && Array.Exists(texts, text => text is null))
                return false;
        }
        return true;
    }

    public void Call(Component target, object?[] arguments, RoomPlayer caller) =>
        _invoker.Invoke(target, (_wantsCaller ? [.. arguments, caller] : arguments).AsSpan());
}
