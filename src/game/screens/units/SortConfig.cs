namespace Orvane;

/// <summary>How the player wants his lists of units sorted.</summary>
public sealed class SortConfig;
