namespace Orvane
{
    /// <summary>A marker component for templates. It has no behaviour.</summary>
    public sealed class GUILayouter : Component;
}

namespace Orvane.Commons
{
    /// <inheritdoc cref="GUILayouter"/>
    public sealed class ShortCutKey : Component;
}

namespace Tessel
{
    /// <inheritdoc cref="Orvane.GUILayouter"/>
    public sealed class ErrorTracker : Component;
}
