namespace Orvane;

/// <summary>The player's settings for automatic deck building.</summary>
public sealed class RecommendationConfig;
