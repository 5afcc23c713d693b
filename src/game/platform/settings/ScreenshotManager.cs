namespace Orvane;

/// <summary>Marks the object that stands for screenshots.</summary>
public sealed class ScreenshotManager : Component;
