using Orvane.RecommendedOrganizations;

namespace Orvane;

/// <summary>The player's settings for automatic deck building.</summary>
public sealed class RecommendationConfig
{
    public ImportanceType importanceType = ImportanceType.Balance;

    /// <summary><see cref="ElementType.None"/> allows every element.</summary>
    public ElementType elementType;

    public RecommendationConfig() { }

    public RecommendationConfig(RecommendationConfig other) => (importanceType, elementType) = (other.importanceType, other.elementType);
}
