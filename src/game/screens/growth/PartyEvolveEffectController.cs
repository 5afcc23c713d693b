using Orvane.PartyEvolves;

namespace Orvane;

/// <summary>Plays the evolution of a unit. Its parameter holds a copy of the unit as it was before.</summary>
public sealed class PartyEvolveEffectController : PartyGrowthController
{
    public static string PrefabName => "PartyEvolveEffect";

    protected override string Effect => PartyEvolveEffect.EffectAssetName;

    public override void OnBackKey() => GetRootObject<PartyEvolveEffect>()!.OnPressOKButton();
}
