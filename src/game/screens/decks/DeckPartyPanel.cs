namespace Orvane.DeckSelects;

/// <summary>One slot of a deck. A template leaves out the optional widgets that it has no room for.</summary>
public sealed class DeckPartyPanel : Component, IPointerDown
{
    private readonly GameObject _root = null!;
    private readonly GameObject _noCat = null!;
    private readonly GameObject _flipbookRoot = null!;
    private readonly Picture _strikeTypeIcon = null!;
    private readonly Picture _elementIcon = null!;
    private readonly Text _costText = null!;
    private readonly Text _level = null!;
    private readonly Text? _nameText;
    private readonly Picture? _rarityStar;
    private readonly Picture? _unitTypeIcon;
    private readonly Picture? _lifeGrade;
    private readonly Picture? _combatAttackGrade;
    private readonly Picture? _strikeAttackGrade;
    private readonly Picture? _magicPowerGrade;
    private readonly GameObject _bonus = null!;
    private readonly Text _bonusText = null!;

    private UIEvent<DeckPartyPanel> _event = UIEvent<DeckPartyPanel>.Null;
    private bool _wasLongPressed;

    public int SlotId { get; private set; }
    public Party? Party { get; private set; }

    /// <summary>Whether units are shown with their bonus in the challenge quest. Set it before filling the slot.</summary>
    public bool IsVisibleUnitBonus { get; set; }

    /// <summary>Like <see cref="SetSimplePanel"/>, with stars, grades and the unit type, all of which the template must have.</summary>
    public void SetPanel(int slotId, Party? party, bool isFriend, UIEvent<DeckPartyPanel>? uiEvent)
    {
        SetSimplePanel(slotId, party, isFriend, uiEvent);
        if (party is null)
            return;
        UIHelper.SetSmallRarityStars(_rarityStar!, party.SpecForm.rarity);
        PartyHelper.SetUnitTypeIcon(_unitTypeIcon!, party);
        PartyHelper.SetLifeGrade(_lifeGrade!, party);
        PartyHelper.SetCombatAttackGrade(_combatAttackGrade!, party);
        PartyHelper.SetStrikeAttackGrade(_strikeAttackGrade!, party);
        PartyHelper.SetMagicPowerGrade(_magicPowerGrade!, party);
    }

    /// <summary>Shows a unit, or the empty slot for null. A null event keeps the current one.</summary>
    public void SetSimplePanel(int slotId, Party? party, bool isFriend, UIEvent<DeckPartyPanel>? uiEvent)
    {
        SlotId = slotId;
        _event = uiEvent ?? _event;
        _root.ActiveSelf = party is not null;
        _noCat.ActiveSelf = party is null;
        PartyHelper.SetUnitBonus(_bonus, _bonusText, IsVisibleUnitBonus ? party : null, isFriend);
        var isSame = party == Party;
        Party = party;
        if (party is null || isSame)
            return;

        PartyHelper.CreateFlipbook(_flipbookRoot, party);
        PartyHelper.SetStrikeTypeIcon(_strikeTypeIcon, party);
        PartyHelper.SetElementTypeIcon(_elementIcon, party);
        PartyHelper.SetCost(_costText, party);
        PartyHelper.SetLevel(_level, party);
        _nameText?.Content = party.SpecForm.displayName;
    }

    public void ShowFlipbook(bool isShown) => _flipbookRoot.ActiveSelf = isShown;

    /// <summary>Shows or hides the bonus of a unit that has one.</summary>
    public void ShowUnitBonus(bool isShown) => _bonus.ActiveSelf = isShown && _bonusText.Content.Length > 0;

    /// <summary>The release that ends a long press does not also count as a tap.</summary>
    public void OnPressPanel()
    {
        if (!_wasLongPressed)
            _event.onPress?.Invoke(this);
        _wasLongPressed = false;
    }

    public void OnLongPressPanel()
    {
        _wasLongPressed = true;
        _event.onLongPress?.Invoke(this);
    }

    void IPointerDown.OnPointerDown(PointerEvent pointer) => _wasLongPressed = false;
}
