namespace Orvane.RoomStandBys;

/// <summary>The local player's decks, one to a page. The units selected on the current page go into the battle.</summary>
public sealed class PlayerDeckPage : Component
{
    private readonly GameObject _page = null!;
    private readonly Template _panelTemplate = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly Text _deckName = null!;
    private readonly Text _hint = null!;

    private List<PlayerDeckIconsPanel> _panels = [];
    private Action? _onPressAction;
    private int _maxUnit;

    /// <summary>While true, neither the deck nor the selection can change.</summary>
    public bool IsReady
    {
        get => _scrollPage.Locked;
        set => (_scrollPage.Locked, _scrollPage.ScrollRect.IsEnabled) = (value, !value);
    }

    public Party[] SelectedParties => Current.SelectedParties;

    private static Deck Decks => GameData.Instance.Parties.Deck;
    private PlayerDeckIconsPanel Current => _panels[_scrollPage.Page];

    /// <param name="onChanged">Called when the player has changed the deck or the selection.</param>
    public void Create(Action onChanged)
    {
        var press = new UIEvent<PartyIcon> { onPress = OnPressPartyIcon };
        _panels = ListHelper.Fill(
            _page, _panelTemplate, Enumerable.Range(0, Consts.DeckCount),
            (PlayerDeckIconsPanel panel, int deckId) => panel.Set(Decks[deckId], press), name: deckId => $"Deck{deckId}");
        _scrollPage.Resize();
        _scrollPage.MovePage(Decks.CurrentId, immediately: true);
        SetSelect(0);
        _onPressAction = onChanged;
    }

    /// <summary>Sets how many units the player may bring, and selects that many unless the page has a selection.</summary>
    public void SetSelect(int maxUnit)
    {
        _maxUnit = maxUnit;
        _deckName.Content = PartyHelper.GetDeckTab(_scrollPage.Page);
        _hint.Content = maxUnit > 0 ? $"つれて行くネコを{maxUnit}匹までえらぶ" : "";
        if (SelectedParties.Length == 0)
            Current.SelectFirst(maxUnit);
    }

    private void OnPressPartyIcon(PartyIcon icon)
    {
        if (IsReady || icon.Party is null || !icon.Selected && SelectedParties.Length >= _maxUnit)
            return;
        PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
        PlayerDeckIconsPanel.Toggle(icon);
        _onPressAction?.Invoke();
    }

    private void OnWillChangePage()
    {
        if (_onPressAction is null || IsReady)
            return;
        Decks.CurrentId = _scrollPage.Page;
        GameData.Instance.Save();
        SetSelect(_maxUnit);
        _onPressAction();
    }
}
