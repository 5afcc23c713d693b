namespace Orvane.Commons;

/// <summary>A page of evolution materials with their counts.</summary>
public sealed class EvolutiveItemPage : IconPage
{
    public static EvolutiveItemPage Create(GameObject parent) =>
        GlobalAssets.Instantiate<EvolutiveItemPage>("EvolutiveItemPagePrefab", parent);

    /// <summary>Creates the pages of a material list. An empty list gets one empty page.</summary>
    public static EvolutiveItemPage[] Create(IEnumerable<EvolutiveItem> items, GameObject parent, UIEvent<BelongingIcon>? uiEvent) =>
        Paginate(items, () => Create(parent), (page, item) => page.AddEvolutiveItem(item, uiEvent));

    public BelongingIcon AddEvolutiveItem(EvolutiveItem item, UIEvent<BelongingIcon>? uiEvent) =>
        BelongingIcon.Create(item, Object, showRequired: false, showOwned: true, onPressUp: uiEvent?.onPress, form: item);
}
