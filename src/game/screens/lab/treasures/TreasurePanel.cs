namespace Orvane.TreasureSelects;

/// <summary>A treasure with the area where it is found and the rarity that the player has.</summary>
public sealed class TreasurePanel : Component
{
    public const int MaxRarity = (int)TreasureRarityType.Gold;

    private static readonly Color MissingTint = new(0.45f, 0.36f, 0.3f, 0.45f);

    private readonly Text _treasureName = null!;
    private readonly Text _areaNameText = null!;
    private readonly Picture _treasureIcon = null!;
    private readonly Picture _bgTreasureIcon = null!;
    private readonly StarRow _stars = null!;

    private UIEvent<TreasurePanel> _event = UIEvent<TreasurePanel>.Null;

    public TreasureForm Form { get; private set; } = null!;

    /// <summary>The rarity of the player's copy of a treasure, or 0 if it has not been found.</summary>
    internal static int OwnedRarity(TreasureForm form) => (int?)GameData.Instance.TreasurePowers.FindTreasure(form)?.Rarity ?? 0;

    public void Set(TreasureForm form, UIEvent<TreasurePanel> uiEvent)
    {
        (Form, _event) = (form, uiEvent);
        _treasureName.Content = form.displayName;
        _areaNameText.Content = form.Area?.displayName ?? "";
        UIHelper.SetSprite(_treasureIcon, form.icon.Asset);
        SetRarity(OwnedRarity(form));
    }

    private void SetRarity(int rarity)
    {
        _stars.Set(rarity);
        _bgTreasureIcon.Sprite = GlobalAssets.GetSprite("TreasureBgSprites", Math.Clamp(rarity, 0, MaxRarity));
        _treasureIcon.Color = rarity > 0 ? Color.White : MissingTint;
    }

    private void OnPressPanel() => _event.onPress?.Invoke(this);
}
