using Orvane.Parties;

namespace Orvane.PartyEvolves;

/// <summary>The view of the evolution: the unit before and after, and what that costs.</summary>
public sealed class PartyEvolve : RootObject
{
    public const int MaxEvolutiveItemCount = 5;

    private readonly GameObject _partyRootBefore = null!;
    private readonly GameObject _partyRootAfter = null!;
    private readonly PartyNameplate _nameplate = null!;
    private readonly GameObject _evolutiveItems = null!;
    private readonly CostLine _cost = null!;
    private readonly Text _tipsText = null!;
    private readonly Text _noticeText = null!;
    private readonly Button _evolveBtn = null!;

    private Party _selectedCharacter = null!;

    private static GameData Data => GameData.Instance;

    /// <summary>Whether the unit has a next stage and the player has the materials and coins for it.</summary>
    public static bool CanEvolve(Party party) => party.CanEvolve && HasEvolutiveItems(party) && HasNormalCoin(party);

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var party = _selectedCharacter = ((PartyParameter)parameter!).selectedCharacter!;
        HideTips();
        SetCurrentCharacter();
        SetEvolutiveItems();
        _cost.Set(have: Data.Player.NormalCoin, need: party.EvolveCost);
        _noticeText.Content = "コインか材料が足りません。";
        _noticeText.IsEnabled = !HasEvolutiveItems(party) || !HasNormalCoin(party);
        _evolveBtn.IsInteractable = CanEvolve(party);
        base.WillAppear(parameter, completion);
    }

    /// <summary>The materials of the unit's next evolution, each with the required amount as its count.</summary>
    private static IEnumerable<EvolutiveItem> RequiredItems(Party party) => party.SpecForm.EvolutiveItems.Zip(
        party.SpecForm.requiredCountsOfEvolutiveItem, (form, count) => new EvolutiveItem { Id = form!.id, Count = count });

    private static bool HasEvolutiveItems(Party party) => RequiredItems(party).All(item => item.BelongingCount >= item.Count);
    private static bool HasNormalCoin(Party party) => Data.Player.NormalCoin >= party.EvolveCost;

    private void SetCurrentCharacter()
    {
        var evolved = _selectedCharacter.Clone();
        if (evolved.CanEvolve)
            evolved.Evolve();
        PartyHelper.CreateFlipbook(_partyRootBefore, _selectedCharacter);
        PartyHelper.CreateFlipbook(_partyRootAfter, evolved);
        _nameplate.Set(_selectedCharacter);
    }

    private void SetEvolutiveItems()
    {
        var items = RequiredItems(_selectedCharacter).ToArray();
        for (var slot = 0; slot < MaxEvolutiveItemCount; slot++)
        {
            var item = items.ElementAtOrDefault(slot);
            BelongingIcon.Create(
                item, _evolutiveItems, showRequired: true, showOwned: false, item is null ? null : OnPressDownEvolutiveItem,
                OnPressUpEvolutiveItem, form: item);
        }
    }

    private void ShowTips(string description)
    {
        _tipsText.Content = description;
        _tipsText.Object.Parent!.ActiveSelf = true;
    }

    private void HideTips() => _tipsText.Object.Parent!.ActiveSelf = false;

    private void ApplyEvolution(int price)
    {
        var party = _selectedCharacter;
        var before = party.Clone();
        Data.EvolutiveItems.Remove(party.SpecForm);
        party.Evolve();
        Data.PartyLog.RecordParty(party.SpecForm.id);
        Data.Player.SpendNormalCoin(price);
        Data.Achievement.RecordPartyEvolve(party);
        Data.Save();
        PopupController.Create<PartyEvolveEffectController>(new PartyParameter { selectedCharacter = before });
    }

    private void OnPressDownEvolutiveItem(BelongingIcon icon) => ShowTips(icon.Name!.Description);
    private void OnPressUpEvolutiveItem(BelongingIcon icon) => HideTips();

    private void OnPushEvolveBtn()
    {
        if (!CanEvolve(_selectedCharacter))
            return;
        if (!_selectedCharacter.SpecForm.RarityTypeTable!.IsValid())
        {
            AppController.PopupInvalidError();
            return;
        }
        var price = _selectedCharacter.EvolveCost;
        Net.Instance.AddRequest(new EvolveRequest(_selectedCharacter), _ => ApplyEvolution(price)).Request(Net.RequestingLevel.Must);
    }
}
