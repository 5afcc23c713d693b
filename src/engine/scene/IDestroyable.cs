using System.Diagnostics.CodeAnalysis;

namespace Orvane.Engine;

/// <summary>Something that can be destroyed while still referenced: an object, a component, a sprite of an unloaded bundle.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class DestroyableExtensions
{
    /// <summary>
    /// Whether the reference is neither null nor destroyed. Use this instead of a null check, because destroyed objects stay
    /// referenced.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this IDestroyable? target) => target is { IsDestroyed: false };

    /// <summary>False if the delegate's target has been destroyed.</summary>
    internal static bool IsAlive(this Delegate handler) => handler.Target is not IDestroyable { IsDestroyed: true };
}
