using Orvane.Parties;

namespace Orvane.PartyPowerUp;

/// <summary>The view of the power-up: a preview of the target level and its price. It stays open for further purchases.</summary>
public sealed class PartyPowerUp : RootObject
{
    public const string EffectAssetName = "eff_lvUp.prefab";

    private readonly Button _levelUpBtn = null!;
    private readonly Button _levelDownBtn = null!;
    private readonly Button _powerUpBtn = null!;
    private readonly GameObject _selectedPartyRoot = null!;
    private readonly GameObject _powerUpEffectRoot = null!;
    private readonly PartyNameplate _nameplate = null!;
    private readonly Text _lifeBeforeText = null!;
    private readonly Text _lifeAfterText = null!;
    private readonly Picture _lifeGradeIcon = null!;
    private readonly Text _combatAttackBeforeText = null!;
    private readonly Text _combatAttackAfterText = null!;
    private readonly Picture _combatAttackGradeIcon = null!;
    private readonly Text _strikeAttackBeforeText = null!;
    private readonly Text _strikeAttackAfterText = null!;
    private readonly Picture _strikeAttackGradeIcon = null!;
    private readonly Text _magicPowerBeforeText = null!;
    private readonly Text _magicPowerAfterText = null!;
    private readonly Picture _magicPowerGradeIcon = null!;
    private readonly Text _levelBeforeText = null!;
    private readonly Text _levelAfterTopText = null!;
    private readonly Text _levelMaxTopText = null!;
    private readonly Text _levelAfterText = null!;
    private readonly Picture _levelBar = null!;
    private readonly CostLine _cost = null!;
    private readonly Text _cheer = null!;
    private readonly GameObject _lvUpCampaign = null!;

    private Party _selectedCharacter = null!;
    private FlipbookAnimation? _ssAnimation;
    private GameObject? _powerUpFlipbook;
    private int _newLevel;
    private int _shownPrice;

    private static GameData Data => GameData.Instance;

    private int Price => _selectedCharacter.CalculateNormalCoinForLevelingUp(_newLevel);

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _selectedCharacter = ((PartyParameter)parameter!).selectedCharacter!;
        _newLevel = _selectedCharacter.NextLevel;
        _ssAnimation = PartyHelper.CreateFlipbook(_selectedPartyRoot, _selectedCharacter);
        Refresh();
        base.WillAppear(parameter, completion);
    }

    private void Refresh()
    {
        SetCurrentCharacter();
        UpdateStatus();
    }

    private void SetCurrentCharacter()
    {
        var party = _selectedCharacter;
        _nameplate.Set(party);
        _cheer.Content = party.CanLevelUp ? "のびざかり！" : "りっぱだね！";
        PartyHelper.SetLevelWithMaxLevel(_levelBeforeText, _levelMaxTopText, party);
        PartyHelper.SetLife(_lifeBeforeText, party);
        PartyHelper.SetCombatAttack(_combatAttackBeforeText, party);
        PartyHelper.SetStrikeAttack(_strikeAttackBeforeText, party);
        PartyHelper.SetMagicPower(_magicPowerBeforeText, party);
    }

    private void UpdateStatus()
    {
        var preview = _selectedCharacter.Clone();
        preview.SetLevel(_newLevel, resetExperience: false);
        PartyHelper.SetLevel(_levelAfterText, preview);
        UIHelper.SetNumber(_levelAfterTopText, _newLevel);
        _levelBar.Fill = (float)_newLevel / preview.CurrentMaxLevel;
        PartyHelper.SetLife(_lifeAfterText, preview);
        PartyHelper.SetLifeGrade(_lifeGradeIcon, preview);
        PartyHelper.SetCombatAttack(_combatAttackAfterText, preview);
        PartyHelper.SetCombatAttackGrade(_combatAttackGradeIcon, preview);
        PartyHelper.SetStrikeAttack(_strikeAttackAfterText, preview);
        PartyHelper.SetStrikeAttackGrade(_strikeAttackGradeIcon, preview);
        PartyHelper.SetMagicPower(_magicPowerAfterText, preview);
        PartyHelper.SetMagicPowerGrade(_magicPowerGradeIcon, preview);
        _shownPrice = Price;
        _cost.Set(have: Data.Player.NormalCoin, need: _shownPrice);
        _lvUpCampaign.ActiveSelf = TimeCampaignHelper.isEnabled(TimeCampaignType.PowerUpCoinHalf);
        UpdateButtonInteractive();
    }

    private void UpdateButtonInteractive()
    {
        var party = _selectedCharacter;
        _levelUpBtn.IsInteractable =
            _newLevel < party.CurrentMaxLevel && party.CalculateNormalCoinForLevelingUp(_newLevel + 1) <= Data.Player.NormalCoin;
        _levelDownBtn.IsInteractable = _newLevel > party.Level + 1;
        _powerUpBtn.IsInteractable = party.CanLevelUp && _cost.IsAffordable;
    }

    private void ApplyPowerUp(int price)
    {
        var party = _selectedCharacter;
        var reachesDefaultMax = party.Level < party.DefaultMaxLevel && _newLevel >= party.DefaultMaxLevel;
        party.SetLevel(_newLevel, resetExperience: true);
        Data.Player.SpendNormalCoin(price);
        if (reachesDefaultMax)
            Data.Achievement.RecordPartyPowerUp(party);
        Data.Save();
        _newLevel = party.NextLevel;
        CreateFlipbook();
    }

    private void CreateFlipbook()
    {
        _ssAnimation?.Play("glad", loop: false, times: 1).Next("idle", loop: true);
        _powerUpFlipbook ??= GameObjectPool.Instantiate(EffectAssetName, _powerUpEffectRoot)!;
        var effect = _powerUpFlipbook.InChildren<SpritePlayer>(includeInactive: true)!;
        effect.Ended = Refresh;
        effect.Play(0, times: 1);
    }

    private void OnPressLevelUpBtn() => ChangeTarget(1);
    private void OnPressLevelDownBtn() => ChangeTarget(-1);

    private void ChangeTarget(int step)
    {
        _newLevel += step;
        UpdateStatus();
    }

    private void OnPressPowerUpBtn()
    {
        if (!_selectedCharacter.SpecForm.LevelupCosts!.IsValid())
        {
            AppController.PopupInvalidError();
            return;
        }
        // The campaign may have begun or ended while the screen was open.
        var price = Price;
        if (price != _shownPrice)
        {
            PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
            UpdateStatus();
            return;
        }
        SoundFXHelper.Play("PartyLevelUp");
        _powerUpBtn.IsInteractable = _levelUpBtn.IsInteractable = _levelDownBtn.IsInteractable = false;
        var request = new PowerUpRequest(_selectedCharacter.Id, price, _newLevel - _selectedCharacter.Level);
        Net.Instance.AddRequest(request, _ => ApplyPowerUp(price), onCancel: UpdateStatus).Request(Net.RequestingLevel.Must);
    }

    private void OnPressCloseButton()
    {
        if (_powerUpFlipbook is { } effect)
        {
            effect.InChildren<SpritePlayer>(includeInactive: true)!.Ended = null;
            GameObjectPool.Destroy(effect);
        }
        GetController<PartyPowerUpController>().OnCloseWithNotifyParent();
    }
}
