namespace Orvane;

/// <summary>Buys levels for a unit with coins.</summary>
public sealed class PartyPowerUpController : PartyGrowthController
{
    public static string PrefabName => "PartyPowerUp";

    protected override string Effect => PartyPowerUp.PartyPowerUp.EffectAssetName;
}
