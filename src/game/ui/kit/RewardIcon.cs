namespace Orvane.Commons;

/// <summary>The component of kit/reward: the icon of a reward, present or gift on a tile, with its amount.</summary>
public sealed class RewardIcon : Component
{
    private readonly Picture _icon = null!;
    private readonly Text _amount = null!;

    /// <summary>The reward's record must have been requested with <see cref="ContentManager.AddAssetToRequest"/>.</summary>
    public void Set(ResourceType type, int id, int count) => Set(ContentManager.GetContent(type, id, count));

    /// <summary>Units get the frame of their rarity. An amount of 1 is not shown.</summary>
    public void Set(Content content)
    {
        UnitTile.SetFrame(Object.Get<Picture>()!, content.type == ResourceType.Party ? content.rarity : RarityType.None);
        UIHelper.SetSprite(_icon, content.icon);
        _amount.Content = content.count > 1 ? $"×{UIHelper.WithComma(content.count)}" : "";
    }
}
