namespace Orvane;

/// <summary>Marks labels that show a rank.</summary>
public sealed class RankLabel : Component;
