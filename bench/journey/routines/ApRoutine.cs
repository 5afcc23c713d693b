namespace Orvane.Bench;

/// <summary>Gets the AP for a battle: by a short wait in the game, or by one milk per sitting. Diamonds are kept for capsules.</summary>
internal sealed class ApRoutine(Hand hand, Navigator navigator, Diary diary)
{
    private const int MaxPointsToWaitFor = 2;

    private bool _hasDrunk;
    private bool _hasRunOut;

    private static GameData Data => GameData.Instance;

    /// <summary>Returns false if the battle has to wait for the next sitting.</summary>
    public bool TryGet(int ap)
    {
        if (Missing() > MaxPointsToWaitFor && !_hasDrunk && Data.apHealItems.GetHas().Keys.ToArray() is [var milk, ..])
            Drink(milk);
        if (Missing() <= 0)
            return true;
        if (!_hasRunOut)
            diary.ApWaits++;
        _hasRunOut = Missing() > MaxPointsToWaitFor;
        if (_hasRunOut)
            return false;
        diary.Begin("waiting for AP");
        hand.Run(hand.Player.Until(() => Missing() <= 0, "The AP did not recover.", MaxPointsToWaitFor * Stamina.ChargeInterval + 1));
        return true;

        int Missing() => ap - Data.Player.Stamina.Value;
    }

    private void Drink(ApHealItem.Type milk)
    {
        diary.Begin($"drinking milk ({milk})");
        navigator.OpenTab("MenuTab");
        hand.Tap("ItemSelectPopupBtn", $"ApHealItem{(int)milk}", "UseItemBtn", "\"OK\"");
        _hasDrunk = true;
    }
}
