namespace Orvane.Desktop;

/// <summary>Fails a tour with a message for its author.</summary>
internal sealed class TourException(string message) : Exception(message);
