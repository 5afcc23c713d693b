namespace Orvane.RecommendedOrganizations;

/// <summary>What the automatic deck builder favours.</summary>
public enum ImportanceType
{
    Strength = 0,
    Cost = 1,
    Balance = 2,
}
