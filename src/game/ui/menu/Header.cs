/*
 * Displays the player's data and skips the redraw while nothing has changed, because the menu
 * frame calls Show twice a second. Show passes AP to SetStamina on each call and compares the
 * other values with those last displayed before it calls their setters. InitializeStamina puts the
 * bar in place at once when a screen appears; after that SetStamina animates it. The public
 * setters for name, rank, coins and experience do not update the remembered values.
 */
using System.Globalization;

namespace Orvane.Commons;

/// <summary>The header of the menu frame: name, rank, AP, coins and diamonds.</summary>
public sealed class Header : Component
{
    private readonly Text _nameLabel = null!;
    private readonly Text _normalCoinLabel = null!;
    private readonly Text _pricedCoinLabel = null!;
    private readonly Text _experienceLabel = null!;
    private readonly Picture _playerRank100 = null!;
    private readonly Picture _playerRank10 = null!;
    private readonly Picture _playerRank1 = null!;
    private readonly Text _staminaLabel = null!;
    private readonly Text _staminaNowLabel = null!;
    private readonly Picture _experienceBar = null!;
    private readonly Picture _staminaBar = null!;

    /// <summary>The fill that the AP bar is animating towards.</summary>
    private float _staminaFill;

    // The values last displayed, so that an unchanged refresh allocates nothing.
    private (string, int, int, int, int) _displayed;
    private (int, int, int) _displayedStamina;

    private static Stamina Stamina => GameData.Instance.Player.Stamina;

    /// <summary>
    /// A rate above 1 shows as a full bar.
    /// </summary>
    private static float StaminaFill => Math.Clamp(Stamina.Rate(), 0, 1);

    public void Show(User player)
    {
        // Runs before the comparison below because AP is not part of it and can change while the
        // other values stay the same.
        SetStamina();
        var now = (player.Name, player.Rank.Value, player.Rank.Experience, player.NormalCoin, player.PricedCoin);
        if (now == _displayed)
            return;
        _displayed = now;
        SetName(player.Name);
        SetRank(player.Rank.Value);
        SetNormalCoin(player.NormalCoin);
        SetPricedCoin(player.PricedCoin);
        SetExperience(player.Rank.Experience, player.Rank.ExperienceForRankingUp);
    }

    public void SetName(string name) => _nameLabel.Content = name;
    public void SetNormalCoin(int value) => _normalCoinLabel.Content = UIHelper.WithComma(value);
    public void SetPricedCoin(int value) => _pricedCoinLabel.Content = UIHelper.WithComma(value);

    public void SetExperience(int value, int max)
    {
        // The cast keeps the fraction: 30 of 120 fills 0.25 and leaves 90 for the label. At or
        // above max the label is hidden.
        _experienceBar.Fill = (float)value / max;
        _experienceBar.IsEnabled = _experienceBar.Fill != 0;
        _experienceLabel.IsEnabled = value < max;
        _experienceLabel.Content = string.Create(CultureInfo.InvariantCulture, $"あと{max - value}");
    }

    public void SetRank(int value) =>
        UIHelper.CreateBmpFont(
            value, [_playerRank1, _playerRank10, _playerRank100], GlobalAssets.GetAssetArray<Sprite>("RankFontSprites")!);

    /// <summary>Sets the AP bar without animation.</summary>
    public void InitializeStamina()
    {
        _staminaBar.IsEnabled = true;
        // Setting the target along with the bar keeps the next SetStamina from starting a tween
        // for the same fill.
        _staminaBar.Fill = _staminaFill = StaminaFill;
    }

    public void SetStamina()
    {
        // Compares with the target, not the bar's current fill, so a refresh during the
        // half-second animation does not restart it.
        if (_staminaFill != StaminaFill)
        {
            _staminaFill = StaminaFill;
            Tween.Value(this, _staminaBar.Fill, _staminaFill, 0.5, Ease.InOutQuad, OnUpdateStaminaValue);
        }
        var now = (Stamina.WillChargeAfter(), Stamina.Value, Stamina.MaxValue);
        if (now == _displayedStamina)
            return;
        _displayedStamina = now;
        UIHelper.SetStamina(_staminaNowLabel, _staminaLabel, Stamina);
    }

    private void OnUpdateStaminaValue(float value) => _staminaBar.Fill = value;

    /// <summary>Intentionally empty: the shop is opened from other screens.</summary>
    private void OnPressPricedCoinBtn() { }
}
