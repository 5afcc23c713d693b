namespace Orvane.Desktop;

/// <summary>The system refuses to open the window or to draw in it.</summary>
internal sealed class WindowException(string? message) : Exception(message);
