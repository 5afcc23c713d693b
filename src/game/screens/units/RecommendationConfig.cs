namespace Orvane;

/// <summary>What the player wants of a deck that the game puts together.</summary>
public sealed class RecommendationConfig;
