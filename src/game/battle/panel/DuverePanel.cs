using System.Globalization;
using System.Numerics;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>The battle's deck panel: six slots with their owners, the current selection and the money counter.</summary>
public sealed class DuverePanel : Component
{
    /// <summary>The slots of each player, by the number of players.</summary>
    public static readonly IReadOnlyDictionary<int, int[][]> SlotAutholizations = new Dictionary<int, int[][]>
    {
        [1] = [[0, 1, 2, 3, 4, 5]],
        [2] = [[0, 1, 2], [3, 4, 5]],
        [3] = [[0, 1], [2, 3], [4, 5]],
    };

    /// <summary>Duration of the money counter's animation, in seconds.</summary>
    private const double CountTime = 0.1;

    /// <summary>Seconds for which the money stays hidden while the title banner plays.</summary>
    private const double OpeningTime = 1.3;

    private readonly DuverePanelUnit[] units = null!;
    private readonly GameObject _money = null!;
    private readonly Text _currentMoneyText = null!;
    private readonly Text _capacityMoneyText = null!;
    private readonly Template _coinPrefab = null!;
    private readonly BattleUnitDetail _battleUnitDetail = null!;

    private int _currentMoney;
    private int _capacityMoney;
    private bool _showingSkillDetail;
    private Tween? _counting;

    public IReadOnlyList<DuverePanelUnit> Units => units;
    public int MaxUnitCount => units.Length;

    /// <summary>The selected slot, or -1.</summary>
    public int CurrentSlot { get; private set; } = -1;

    /// <summary>The ship's status, or null until the ship exists.</summary>
    public DefenseLineStatus? Status { get; private set; }

    /// <summary>Called with a pressed slot before it is selected.</summary>
    public Action<int>? onPressSlotButton { get; set; }

    /// <summary>The slots of the player with the given index.</summary>
    public static IReadOnlyList<int> GetSlots(int playerCount, int player) =>
        SlotAutholizations.TryGetValue(playerCount, out var slots) && player >= 0 && player < slots.Length ? slots[player] : [];

    public void SetParties(IReadOnlyList<Party?> parties)
    {
        if (parties.Count != units.Length)
            Game.Log.Error($"deck size must be {units.Length}");
        for (var i = 0; i < units.Length; i++)
        {
            var party = parties.ElementAtOrDefault(i);
            if (party is not null)
                units[i].SetCharacter(party);
            units[i].Object.ActiveSelf = party is not null;
        }
    }

    /// <summary>Assigns the slots to the players and enables only those of the local player.</summary>
    public void SetAuthority(IReadOnlyList<RoomPlayer> players, RoomPlayer me)
    {
        for (var i = 0; i < players.Count; i++)
        {
            foreach (var slot in GetSlots(players.Count, i))
            {
                units[slot].PlayerId = players[i].UserId;
                units[slot].Authorized = players[i] == me;
            }
        }
    }

    /// <summary>Whether the slot is the player's own, or was taken over by the master from a player who has left.</summary>
    public bool IsControlledBy(int slot, RoomPlayer player) =>
        units.ElementAtOrDefault(slot) is { } unit && Netplay.Client.Room is { } room
        && player == (room.Players.FirstOrDefault(member => member.UserId == unit.PlayerId) ?? room.Master);

    /// <summary>The local player's first occupied slot, or -1.</summary>
    public int GetMinAuthorizedSlot() =>
        Array.FindIndex(units, unit => unit.Authorized && Battle.Instance.GetCharacter(Array.IndexOf(units, unit)) is not null);

    public void OnPressUnitButton(int slot)
    {
        if (slot < 0 || !units[slot].Authorized)
            return;
        onPressSlotButton?.Invoke(slot);
        SetActiveUnitButton(slot);
    }

    public void SetActiveUnitButton(int slot)
    {
        CurrentSlot = slot;
        RefreshFocus();
        Battle.Instance.TrySetUnitSpawnersCurrentUnitBySlot(slot);
    }

    public void OnLongPressUnitButton(int slot)
    {
        if (BattleUnitDetail.IsLocked || units[slot].Party is not { } party)
            return;
        _battleUnitDetail.SetValues(party);
        _battleUnitDetail.EnableShowing(true);
        _showingSkillDetail = true;
    }

    public void OnPointerUp()
    {
        if (!_showingSkillDetail)
            return;
        _battleUnitDetail.EnableShowing(false);
        _showingSkillDetail = false;
    }

    public void RefreshFocus()
    {
        for (var i = 0; i < units.Length; i++)
            units[i].SetFocused(i == CurrentSlot, immediately: false);
    }

    /// <param name="value">From 0 right after a launch to 1.</param>
    public void SetGaugeValue(float value, int slot) => units[slot].SetTimeGauge(value);
    public void SetMoneyIsEnough(bool isEnough, int slot) => units[slot].SetColor(isEnough);
    public void SetSkillNumber(int value, int max, bool ready, int slot) => units[slot].SetSkillNumber(value, max, ready);

    /// <summary>Animates the counter to the new amount, or sets it immediately.</summary>
    public void SetMoney(int money, bool immediately)
    {
        _counting?.Stop();
        if (immediately)
            UpdateCurrentMoney(money, forced: true);
        else if (money != _currentMoney)
            _counting = Tween.Value(this, _currentMoney, money, CountTime, Ease.Linear, Count);
    }

    public void UpdateCurrentMoney(int money) => UpdateCurrentMoney(money, forced: false);

    /// <param name="forced">True to update even while the battle clock is paused.</param>
    public void UpdateCurrentMoney(int money, bool forced)
    {
        if (Status is null || !forced && Battle.Instance.BattleTime.IsPause)
            return;
        SetCurrentMoney(Math.Clamp(money, 0, _capacityMoney));
        SetMoneyText();
    }

    public void SetCurrentMoney(int money) => _currentMoney = money;
    public void SetCapacityMoney() => _capacityMoney = Status!.moneyCapacity;

    public void SetMoneyText()
    {
        _currentMoneyText.Content = _currentMoney.ToString(CultureInfo.InvariantCulture);
        _capacityMoneyText.Content = string.Create(CultureInfo.InvariantCulture, $"/{_capacityMoney}");
    }

    public void ShowMoney() => _money.ActiveSelf = true;
    public void HideMoney() => _money.ActiveSelf = false;

    /// <summary>Spawns a coin that rests for half the duration and flies to the target for the other half.</summary>
    public IEnumerator<Wait> PlayCoin(Vector3 from, Vector3 to, float duration)
    {
        var coin = _coinPrefab.Instantiate(Battle.Instance.UnitManager.Object);
        coin.Position = from;
        coin.Destroy(duration, Clock.Game);
        yield return Wait.Seconds(duration / 2);
        if (coin.IsAlive())
            Tween.Move(coin, to, duration / 2, Ease.InCubic, inWorld: true);
        yield return Wait.Seconds(duration / 2);
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < units.Length; i++)
        {
            var slot = i;
            units[i].Listen(() => OnPressUnitButton(slot), () => OnLongPressUnitButton(slot), OnPointerUp);
        }
        HideMoney();
    }

    /// <summary>
    /// The panel is deactivated during the title banner, which stops its coroutines, so this restarts on every activation.
    /// </summary>
    protected override void OnEnabled() => Start(Begin());

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Until(() => DefenseLineUnit.IsReady);
        Status = DefenseLineUnit.Instance!.Status;
        SetCapacityMoney();
        UpdateCurrentMoney(Status!.initialMoney, forced: true);
        yield return Wait.Seconds(OpeningTime);
        ShowMoney();
    }

    private void Count(float money) => UpdateCurrentMoney((int)MathF.Round(money));
}
