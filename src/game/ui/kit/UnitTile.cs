namespace Orvane.Commons;

/// <summary>The component of kit/unit_tile: the portrait of a cat or an enemy in its frame, with element, level and stars.</summary>
public sealed class UnitTile : Component
{
    private readonly Picture _portrait = null!;
    private readonly Picture _element = null!;
    private readonly Text _level = null!;
    private readonly Picture _stars = null!;

    private Picture Frame => Object.Get<Picture>()!;

    /// <summary>Shows the tile frame of a rarity; <see cref="RarityType.None"/> gives the plain frame of items.</summary>
    public static void SetFrame(Picture frame, RarityType rarity) => frame.Sprite = GlobalAssets.GetSprite("TileSprites", (int)rarity);

    /// <summary>Shows an owned cat, or an empty slot for null.</summary>
    public void Set(Party? party) => Set(party?.SpecForm, party?.Level ?? 0);

    /// <summary>Shows a cat, or an empty slot for null. Level 0 is not shown.</summary>
    public void Set(PartySpecForm? spec, int level = 0)
    {
        Show(spec, spec?.rarity ?? RarityType.None, level);
        if (spec is not null)
            UIHelper.SetSmallRarityStars(_stars, spec.rarity);
        _stars.IsEnabled = spec is not null;
    }

    /// <summary>Shows an enemy, or an empty slot for null. A boss gets a brighter frame.</summary>
    public void Set(Enemy? enemy)
    {
        Show(enemy?.SpecForm, enemy?.SpecForm.IsBoss == true ? RarityType.SuperRare : RarityType.Normal, enemy?.Level ?? 0);
        _stars.IsEnabled = false;
    }

    private void Show(UnitSpecForm? spec, RarityType frame, int level)
    {
        if (spec is null)
            Frame.Sprite = GlobalAssets.GetAsset<Sprite>("EmptyTileSprite");
        else
            SetFrame(Frame, frame);
        UIHelper.SetSprite(_portrait, spec?.icon.Asset);
        UIHelper.SetElement(_element, spec?.elementType ?? ElementType.None);
        PartyHelper.SetLevel(_level, level);
    }
}
