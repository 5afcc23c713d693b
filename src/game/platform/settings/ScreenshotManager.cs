namespace Orvane;

/// <summary>Marker component for the screenshot object.</summary>
public sealed class ScreenshotManager : Component;
