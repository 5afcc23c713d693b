using System.Diagnostics.CodeAnalysis;

namespace Orvane.Engine;

/// <summary>Something that can end while others still hold it: an object, a component, a picture of an unloaded bundle.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
}

public static class Mortality
{
    /// <summary>
    /// The one way to ask whether an engine thing can still be used. A reference that is not null says nothing: what it points to
    /// may be gone.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this IMortal? thing) => thing is { IsDestroyed: false };

    /// <summary>False for a method of something that is gone.</summary>
    internal static bool IsAlive(this Delegate handler) => handler.Target is not IMortal { IsDestroyed: true };
}
