namespace Orvane.Commons;

/// <summary>The component of kit/cost_line: a price, red if the player cannot pay it, followed by the amount that the player has.</summary>
public sealed class CostLine : Component
{
    private readonly Picture _icon = null!;
    private readonly Text _need = null!;
    private readonly Text _have = null!;
    private readonly Color _normalColor;
    private readonly Color _shortColor;

    public bool IsAffordable { get; private set; }

    /// <summary>Shows a price in the currency whose icon the template names.</summary>
    public void Set(int have, int need)
    {
        IsAffordable = have >= need;
        _need.Content = UIHelper.WithComma(need);
        _need.Color = IsAffordable ? _normalColor : _shortColor;
        _have.Content = UIHelper.WithComma(have);
    }

    /// <summary>Shows a price in any currency or item.</summary>
    public void Set(ResourceType type, int id, int have, int need)
    {
        _icon.Sprite = ContentManager.GetContent(type, id, need).icon;
        Set(have, need);
    }
}
