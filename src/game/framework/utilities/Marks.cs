namespace Orvane
{
    /// <summary>Templates may carry these; they do nothing.</summary>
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
