/*
 * Edits the player's current deck in place through two sets of tiles, one for the deck's slots and
 * one for the owned cats. Pressing a slot only moves the selection; pressing a cat writes it into
 * that slot, saves and calls Show, which updates the focus and slot numbers. The incoming
 * parameter is just held, to be handed on when leaving.
 */
using Orvane.Belongings;

namespace Orvane.Prototype.DeckEdits;

/// <summary>Developer deck editor: select a slot, then the cat for it.</summary>
public sealed class DeckEdit : RootObject
{
    private readonly GameObject _userDeck = null!;
    private readonly GameObject _allDeck = null!;
    private readonly Template _deckUnit = null!;

    /// <summary>
    /// In the order of the deck array, so one slot number indexes both.
    /// </summary>
    private readonly List<DeckUnit> _userDeckUnits = [];
    private readonly List<DeckUnit> _allDeckUnits = [];
    private ControllerParameter? _param;
    /// <summary>
    /// The selected slot. It starts at 0, so a cat can be placed before any slot is pressed.
    /// </summary>
    private int _current;

    private static PartyBelongings Parties => GameData.Instance.Parties;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter;
        CreateDeckUnit();
        Show();
        base.WillAppear(parameter, completion);
    }

    private void CreateDeckUnit()
    {
        // Each pass has its own slot variable, so each handler keeps the number of its own tile.
        foreach (var (slot, party) in Parties.Deck.Current.Index())
            CreateBlankUnit(_userDeck, _userDeckUnits, () => OnPressUserDeckButton(slot)).SetCharacter(party);
        foreach (var (index, party) in Parties.Belongings.Index())
            CreateBlankUnit(_allDeck, _allDeckUnits, () => OnPressAllDeckButton(index)).SetCharacter(party);
    }

    private DeckUnit CreateBlankUnit(GameObject parent, List<DeckUnit> units, Action onPress)
    {
        var unit = _deckUnit.Instantiate(parent).Get<DeckUnit>()!;
        unit.Button.Press.Add(onPress);
        units.Add(unit);
        return unit;
    }

    private void OnPressUserDeckButton(int index)
    {
        _current = index;
        Show();
    }

    /// <summary>Moves the cat into the selected slot and empties its previous slot.</summary>
    private void OnPressAllDeckButton(int index)
    {
        var party = _allDeckUnits[index].Party!;
        var deck = Parties.Deck.Current;
        // IndexOf gives -1 for a cat outside the deck. Emptying comes before filling, so a cat
        // already in the selected slot stays there. With slot 1 selected, a cat from slot 3 leaves
        // 3 empty and replaces the cat in 1.
        if (Array.IndexOf(deck, party) is >= 0 and var before)
        {
            deck[before] = null;
            _userDeckUnits[before].SetCharacter(null);
        }
        deck[_current] = party;
        _userDeckUnits[_current].SetCharacter(party);
        // The deck array was changed directly, so anything cached from it is now out of date.
        Parties.Deck.ClearCache();
        GameData.Instance.Save();
        Show();
    }

    private void Show()
    {
        foreach (var (index, unit) in _userDeckUnits.Index())
        {
            unit.SetFocus(index == _current);
            unit.SetDeckIndex(index);
        }
        // One move can change the number of two cats, the one placed and the one it pushed out.
        foreach (var unit in _allDeckUnits)
            unit.SetDeckIndex(Array.IndexOf(Parties.Deck.Current, unit.Party));
    }

    /// <summary>
    /// Restores both layers: the chapter screen first, then the deck popup from the callback, with
    /// the same parameter.
    /// </summary>
    private void OnClickBackButton() => PrefabControllerActivator.SharedInstance.Replace<ChapterSelectController>(
        _param, (_, _) => PopupController.Create<DeckSelectSingleController>(_param), null);
}
