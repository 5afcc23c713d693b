using System.Collections.Concurrent;

namespace Orvane.Engine;

/// <summary>Lists components that this one requires on the same object. Missing ones are added first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(params Type[] types) : Attribute
{
    private static readonly ConcurrentDictionary<Type, Type[]> RequiredTypes = [];

    public IReadOnlyList<Type> Types { get; } = types;

    internal static Type[] Of(Type type) => RequiredTypes.GetOrAdd(type, static type =>
        [.. type.GetCustomAttributes(typeof(NeedsAttribute), inherit: true).Cast<NeedsAttribute>().SelectMany(needs => needs.Types)]);
}
