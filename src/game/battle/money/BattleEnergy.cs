using System.Numerics;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// The local player's battle money and the launch state of each slot. Money is per player; launch counts are tracked on every client.
/// <see cref="DuverePanel"/> displays both.
/// </summary>
public sealed partial class BattleEnergy : Component
{
    public const int SlotCount = 6;

    /// <summary>Seconds between income ticks.</summary>
    private const double interval = 0.1;

    /// <summary>Seconds of future income that a launch may spend.</summary>
    private const float CreditSeconds = 0.25f;

    /// <summary>Money per coin.</summary>
    private const float CoinValue = 10;

    /// <summary>Income accrues only while this is set.</summary>
    public bool isStarted;

    private readonly Dictionary<Party, UnitCreator> _unitCreators = [];
    private Party?[] _parties = new Party?[SlotCount];
    private Battle _battle = null!;
    private float _money;

    public bool IsReady { get; private set; }

    public int Money => (int)MathF.Round(_money, MidpointRounding.AwayFromZero);

    /// <summary>Money as a fraction of the ship's capacity.</summary>
    public float FoodChargeRate => Math.Clamp(_money / Status.moneyCapacity, 0, 1);

    /// <summary>The launchable cats, indexed by slot.</summary>
    public IReadOnlyList<Party?> Parties => _parties;

    public IReadOnlyDictionary<Party, UnitCreator> UnitCreators => _unitCreators;

    /// <summary>The selected slot, or -1.</summary>
    public int CurrentCharacterIndex => DuverePanel.CurrentSlot;
    public Party? CurrentCharacter => GetCharacter(CurrentCharacterIndex);
    public DuverePanel DuverePanel => _battle.DuverePanel;
    public DefenseLineStatus Status => DefenseLineUnit.Instance!.Status!;

    internal CatVoices Voices { get; } = new();

    /// <summary>Puts each player's cats into that player's slots. Unused slots hold null.</summary>
    public static Party?[] ArrangeBySlot(IReadOnlyDictionary<int, Party?[]> parties)
    {
        var arranged = new Party?[SlotCount];
        foreach (var (player, units) in parties)
        {
            foreach (var (slot, unit) in DuverePanel.GetSlots(parties.Count, player).Zip(units))
                arranged[slot] = unit;
        }
        return arranged;
    }

    /// <param name="parties">Each player's cats, keyed by player index.</param>
    public void Initialize(Battle battle, IReadOnlyDictionary<int, Party?[]> parties, Ship ship)
    {
        _battle = battle;
        _parties = ArrangeBySlot(parties);
        NetplayMessageManager.Instance.SetReceivedEvent(
            MessageKey.IncreaseMoney, Object, values => OnReceivedMoney((int)values[0]!, (Vector3)values[1]!));
        ListenForSkills();
        _bomb.Initialize(battle, ship.Form!);

        DuverePanel.SetAuthority(battle.Players, Netplay.Client.Me);
        DuverePanel.OnPressUnitButton(DuverePanel.GetMinAuthorizedSlot());
    }

    public void SetMoney(float value, bool immediately)
    {
        _money = value;
        DuverePanel.SetMoney((int)value, immediately);
    }

    public float GetMoneyIncreaseFor(float seconds) => Status.moneySpeed * seconds;

    /// <summary>Adds or spends money. Returns false and changes nothing if there is not enough.</summary>
    /// <param name="delta">Negative for a cost.</param>
    public bool TryIncreaseMoney(float delta)
    {
        if (_money + Status.moneySpeed * CreditSeconds + delta < 0)
            return false;
        SetMoney(_money + delta, immediately: false);
        return true;
    }

    /// <summary>Sends coins to every player in the room.</summary>
    /// <param name="position">Where the coins spawn.</param>
    public void IncreaseMoney(int amount, Vector3 position) =>
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.IncreaseMoney, amount, position);

    public Party? GetCharacter(int slot) => _parties.ElementAtOrDefault(slot);

    public bool HasCapacity(int slot) => GetCharacter(slot) is { } party && Status.moneyCapacity >= party.Status.cost;
    public bool HasCapacity() => HasCapacity(CurrentCharacterIndex);

    /// <summary>Whether the cat has reached its launch limit, if limits are enabled.</summary>
    public bool IsExceededSpawnLimited(Party party) => GameData.Instance.EnableSpawnLimited
        && _unitCreators.TryGetValue(party, out var creator) && creator.SpawnedCount >= party.SpecForm.spawnLimited;

    /// <summary>Seconds.</summary>
    public float GetRemainingCoolTime(int slot) =>
        GameData.Instance.EnableCoolTime && GetCreator(slot) is { } creator ? creator.RemainingCoolTime : 0;

    /// <summary>Seconds.</summary>
    public float GetRemainingMoneyChargeTime(int slot) =>
        GetCharacter(slot) is { } party ? Math.Max(0, (party.Status.cost - _money) / Status.moneySpeed) : 0;

    /// <param name="fuzzy">Seconds by which the launch may be early.</param>
    public bool IsSpawnable(int slot, float fuzzy) => GetCharacter(slot) is { } party && HasCapacity(slot) && !IsExceededSpawnLimited(party)
        && Math.Max(GetRemainingCoolTime(slot), GetRemainingMoneyChargeTime(slot)) <= fuzzy;

    public bool IsSpawnable(float fuzzy) => IsSpawnable(CurrentCharacterIndex, fuzzy);

    /// <summary>Progress towards the next launch: 1 when it is possible, 0 when it never will be.</summary>
    public float GetCurrentUnitProgress()
    {
        var slot = CurrentCharacterIndex;
        if (CurrentCharacter is not { } party || !HasCapacity(slot) || IsExceededSpawnLimited(party))
            return 0;
        var coolTime = GetRemainingCoolTime(slot);
        return Math.Clamp(
            coolTime > GetRemainingMoneyChargeTime(slot) ? 1 - coolTime / party.Status.spawnInterval : _money / party.Status.cost, 0, 1);
    }

    /// <summary>Counts a launch of a deck cat.</summary>
    public void IncreaseUnitTurnCount(Party party, bool useSkill)
    {
        if (_unitCreators.TryGetValue(party, out var creator))
            creator.OnSpawned(useSkill);
    }

    /// <summary>Updates the cool-down, affordability and skill display of every slot.</summary>
    public void RefreshDuverePanel()
    {
        foreach (var (party, creator) in _unitCreators)
        {
            var slot = creator.SlotIndex;
            DuverePanel.SetGaugeValue(1 - creator.RemainingNormalizedCoolTime, slot);
            DuverePanel.SetMoneyIsEnough(!IsExceededSpawnLimited(party) && GetRemainingMoneyChargeTime(slot) <= 0, slot);
            RefreshSkill(party, creator);
        }
    }

    /// <summary>Gives the local player the slots of players who have left.</summary>
    public void ReAuthorize()
    {
        foreach (var unit in DuverePanel.Units)
        {
            if (!Netplay.Client.Room!.Players.Any(player => player.UserId == unit.PlayerId))
                unit.Authorized = true;
        }
    }

    public Dictionary<int, UnitCreator.Parameter> GetParameterMap() =>
        _unitCreators.Values.ToDictionary(creator => creator.SlotIndex, creator => creator.GetParameter());

    public void SetParameterMap(IReadOnlyDictionary<int, UnitCreator.Parameter> map)
    {
        foreach (var creator in _unitCreators.Values)
            creator.SetParameter(map[creator.SlotIndex]);
        RefreshDuverePanel();
    }

    /// <summary>Forces a slot to look launchable or not.</summary>
    public void HighlightDuverePanel(bool highlight, int slot)
    {
        DuverePanel.SetGaugeValue(highlight ? 1 : 0, slot);
        DuverePanel.SetMoneyIsEnough(highlight, slot);
    }

    public void SetActiveDuverePanel(int slot) => DuverePanel.SetActiveUnitButton(slot);

    protected override void OnFirstFrame() => Start(Begin());

    protected override void OnFrame()
    {
        if (!IsReady || _battle.BattleTime.IsPause)
            return;
        RefreshDuverePanel();
        _bomb.Refresh();
    }

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Until(() => DefenseLineUnit.IsReady);
        DuverePanel.onPressSlotButton = slot =>
        {
            if (slot != CurrentCharacterIndex && GetCharacter(slot) is { } party)
                Voices.AnswerSelection(party);
            OnPressSkillBtn(slot);
        };
        DuverePanel.SetParties(_parties);
        for (var slot = 0; slot < _parties.Length; slot++)
        {
            if (_parties[slot] is { } party)
                _unitCreators.TryAdd(party, new UnitCreator(party, slot));
        }
        SetMoney(Status.initialMoney, immediately: true);
        RefreshDuverePanel();
        _bomb.BeginCharging();
        IsReady = true;
        for (var last = Time.Game; ; last = Time.Game)
        {
            yield return Wait.Seconds(interval);
            // Use the measured time so that income does not depend on the frame rate.
            if (isStarted && !_battle.IsPause)
                Earn(GetMoneyIncreaseFor((float)(Time.Game - last)));
        }
    }

    /// <summary>Adds money up to the ship's capacity.</summary>
    private void Earn(float value) => SetMoney(_money + Math.Min(Status.moneyCapacity - _money, value), immediately: false);

    private UnitCreator? GetCreator(int slot) => GetCharacter(slot) is { } party ? _unitCreators.GetValueOrDefault(party) : null;

    /// <summary>Every client reports a defeated enemy's money, so each player's share is scaled down accordingly.</summary>
    private void OnReceivedMoney(int amount, Vector3 position)
    {
        if (!IsReady)
            return;
        var players = Netplay.Client.Room!.Players;
        float value = amount;
        if (players.Count > 1)
            value *= Consts.MoneyDestroyBoostInMultiplay / MathF.Pow(players.Count, 3);
        // More than the ship can hold would be lost anyway, and a peer's huge amount must not become an endless stream of coins.
        for (value = Math.Min(value, (float)Status.moneyCapacity / players.Count); value > 0; value -= CoinValue)
        {
            foreach (var player in players)
                Start(DeliverCoin(Math.Min(value, CoinValue), position, player));
        }
    }

    private IEnumerator<Wait> DeliverCoin(float value, Vector3 from, RoomPlayer to)
    {
        var seconds = 1 + Game.Random.NextSingle();
        yield return Wait.For(DuverePanel.PlayCoin(from, _battle.GetUnitSpawnPosition(to), seconds));
        SoundFXHelper.Play("coin");
        Earn(value);
    }
}
