/*
 * Shows one equipment's next level and buys it through the server. WillAppear takes the ship and
 * the equipment from the parameter and draws them with SetShipEquipment, which also redraws after
 * a cancelled request and after the effect. A press only sends the request; once it succeeds,
 * OnPoweredUp takes the price, raises the level, saves and starts the effect. Disappear releases
 * that effect if there was one.
 */
using Orvane.Labs;

namespace Orvane.ShipPowerUps;

/// <summary>The view of the power-up popup: an equipment before and after its next level, and the price of that level.</summary>
public sealed class ShipPowerUp : RootObject
{
    private readonly Text _title = null!;
    private readonly Text _description = null!;
    private readonly Picture _beforeIcon = null!;
    private readonly Picture _afterIcon = null!;
    private readonly Text _beforeLevel = null!;
    private readonly Text _afterLevel = null!;
    private readonly Text _beforeText = null!;
    private readonly Text _afterText = null!;
    private readonly Text _costNormalCoinLabel = null!;
    private readonly Text _costNormalCoinText = null!;
    private readonly Text _hasNormalCoinLabel = null!;
    private readonly Text _hasNormalCoinText = null!;
    private readonly Text _itemName = null!;
    private readonly Text _message = null!;
    private readonly Button _powerUpBtn = null!;
    private readonly GameObject _itemRoot = null!;
    private readonly GameObject _powerUpEffectRoot = null!;
    private readonly Color _normalColor;
    private readonly Color _shortColor;

    /// <summary>The arrow and the next level.</summary>
    private readonly GameObject[] _equipmentStatusAreas = null!;

    /// <summary>The price, and what replaces it at the maximum level.</summary>
    private readonly GameObject[] _requiredItemPanels = null!;

    /// <summary>
    /// Null until the first successful power-up, then reused for later ones. Disappear takes null
    /// to mean that nothing was powered up.
    /// </summary>
    private GameObject? _powerUpFlipbook;

    public Ship Ship { get; private set; } = null!;
    public ShipEquipment ShipEquipment { get; private set; } = null!;

    private static GameData Data => GameData.Instance;
    private ShipEquipmentType Type => ShipEquipment.type;
    private SpritePlayer? Effect => _powerUpFlipbook?.InChildren<SpritePlayer>(includeInactive: true);

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var given = (ShipPowerUpParameter)parameter!;
        (Ship, ShipEquipment) = (given.ship!, given.shipEquipment!);
        ShipHelper.SetDisplayName(_title, Ship);
        ShipHelper.SetEquipmentDescription(_description, ShipEquipment);
        _costNormalCoinLabel.Content = GameText.Instance.sceneShipPowerUpCostNormalCoinLabel;
        _hasNormalCoinLabel.Content = GameText.Instance.sceneShipPowerUpHasNormalCoinLabel;
        _beforeIcon.Sprite = _afterIcon.Sprite = ShipEquipment.Icon;
        SetShipEquipment();
        base.WillAppear(parameter, completion);
    }

    public override void Disappear()
    {
        if (_powerUpFlipbook is null)
            return;
        // Detached before the object returns to the pool, so that the end of the animation cannot
        // call back into a closed popup.
        Effect!.Ended = null;
        GameObjectPool.Destroy(_powerUpFlipbook);

        // The popup may be closed before the effect has ended.
        GetInstance<LabTop>()?.SetScroll(Ship);
    }

    private void SetShipEquipment()
    {
        var isMaxLevel = Ship.IsMaxLevel(Type);
        ShipHelper.SetCurrentEquipmentLevel(_beforeLevel, Ship, Type);
        _beforeText.Content = $"{ShipEquipment.DisplayName}：{ShipHelper.WithUnit(Type, Ship.EquipmentValue(Type))}";
        SetMaxLevel(isMaxLevel);
        // At the maximum level there is no next value or price to ask the ship for.
        if (!isMaxLevel)
            SetNextLevel();
        _powerUpBtn.IsInteractable = Ship.CanPowerUp(Type);
        // The message shows exactly when the button is disabled, and the line below picks the
        // reason: the maximum level first, otherwise a lack of coins or parts.
        _message.Object.ActiveSelf = !_powerUpBtn.IsInteractable;
        _message.Content = isMaxLevel ? GameText.Instance.warningMaxLevelAlready : GameText.Instance.warningLuckNormalCoinOrItems;
    }

    /// <summary>
    /// The order of _requiredItemPanels matters: index 0 is the price and index 1 its replacement,
    /// and just one of them is active.
    /// </summary>
    private void SetMaxLevel(bool isMaxLevel)
    {
        (_requiredItemPanels[0].ActiveSelf, _requiredItemPanels[1].ActiveSelf) = (!isMaxLevel, isMaxLevel);
        // It says what the next level improves.
        _description.Object.ActiveSelf = !isMaxLevel;
        foreach (var area in _equipmentStatusAreas)
            area.ActiveSelf = !isMaxLevel;
    }

    private void SetNextLevel()
    {
        var (requiredNormalCoin, belongingNormalCoin) = (Ship.GetNextNormalCoin(Type), Data.Player.NormalCoin);
        ShipHelper.SetNextEquipmentLevel(_afterLevel, Ship, Type);
        _afterText.Content = $"{ShipEquipment.DisplayName}：{ShipHelper.WithUnit(Type, Ship.NextEquipmentValue(Type))}";
        _costNormalCoinText.Content = UIHelper.WithComma(requiredNormalCoin);
        _hasNormalCoinText.Content = UIHelper.WithComma(belongingNormalCoin);
        // An exact match is enough: with a price of 500, owning 500 keeps the normal colour and
        // 499 gives the short one.
        _hasNormalCoinText.Color = belongingNormalCoin < requiredNormalCoin ? _shortColor : _normalColor;

        // Null means that the next level costs coins only; the name then says that no parts are
        // needed.
        var form = Ship.GetNextCustomizeItem(Type);
        _itemName.Content = form?.displayName ?? "部品はいりません";
        // Done before the early return, so that a level without parts does not keep the icon of
        // the previous price.
        _itemRoot.DestroyChildren();
        if (form is null)
            return;
        // Count holds the amount needed here, not the amount owned, which is why the icon is
        // created with showRequired.
        var needed = new CustomizeItem { Form = form, Count = Ship.GetNextCustomizeItemCount(Type) };
        CustomizeItemIcon.Create(needed, _itemRoot, showRequired: true).SetRequiredCountPositionRightUnder();
    }

    private void OnPressPowerUp()
    {
        if (!Ship.Form!.IsValid())
        {
            AppController.PopupInvalidError();
            return;
        }
        // Checks the ship's present state instead of relying on how the button was last drawn.
        if (!Ship.CanPowerUp(Type))
            return;
        // Blocks a second press while the request and the effect run. SetShipEquipment works out
        // the button's state again on cancel or when the effect ends.
        _powerUpBtn.IsInteractable = false;
        Net.Instance.AddRequest(new Ships.PowerUpRequest(Ship, Type), _ => OnPoweredUp(), onCancel: SetShipEquipment)
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private void OnPoweredUp()
    {
        // Coins and parts must be taken before Levelup, because the price is looked up from the
        // current level. Going from level 3 to 4, a lookup after Levelup would charge the price of
        // level 5.
        Data.Player.SpendNormalCoin(Ship.GetNextNormalCoin(Type));
        if (Ship.GetNextCustomizeItem(Type) is { } form)
            Data.CustomizeItems.Remove(form, Ship.GetNextCustomizeItemCount(Type));
        Ship.Levelup(Type);
        // Checked after the level-up, so that the step which reaches the maximum is the one
        // recorded.
        if (Ship.IsMaxLevel(Type))
            Data.Achievement.RecordShipPowerUp(Type);
        // Powering up a ship also makes it the current one. The single save below then covers
        // coins, parts, level and this switch together.
        Data.Ships.Switch(Ship);
        Data.Save();

        SoundFXHelper.Play("ShipLevelUp");
        _powerUpFlipbook ??= GameObjectPool.Instantiate(ShipPowerUpController.EffectAssetName, _powerUpEffectRoot);
        // Attached before Play, so that the handler is in place when the animation ends.
        Effect!.Ended = OnFinishedPlay;
        Effect.Play(0, times: 1);
    }

    /// <summary>
    /// The redraw waits for the effect, so the old level and the disabled button stay on view while
    /// it plays.
    /// </summary>
    private void OnFinishedPlay()
    {
        GetInstance<LabTop>()?.SetScroll(Ship);
        SetShipEquipment();
    }
}
