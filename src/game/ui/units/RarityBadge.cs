namespace Orvane.Commons;

/// <summary>The rarity stars shown above an animated unit.</summary>
public sealed class RarityBadge : Component
{
    private readonly Picture _rarityStar = null!;

    public static RarityBadge? Create(GameObject parent, Party? party) => Create(parent, party?.SpecForm);

    /// <summary>Returns null, and creates nothing, for a null spec.</summary>
    public static RarityBadge? Create(GameObject parent, PartySpecForm? spec)
    {
        if (spec is null)
            return null;
        var badge = GlobalAssets.Instantiate<RarityBadge>("RarityBadgePrefab", parent);
        badge.SetRarity(spec.rarity);
        return badge;
    }

    public void SetRarity(RarityType rarity)
    {
        Object.ActiveSelf = rarity != RarityType.None;
        if (rarity == RarityType.None)
            return;
        _rarityStar.Sprite = GlobalAssets.GetSprite("GachaResultStarSprites", (int)rarity - 1);
        _rarityStar.SetNativeSize();
    }
}
