namespace Orvane;

/// <summary>Evolves a unit for coins and materials.</summary>
public sealed class PartyEvolveController : PartyGrowthController
{
    public static string PrefabName => "PartyEvolve";
}
