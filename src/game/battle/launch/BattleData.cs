using Orvane.Battles;
using Orvane.Stages;

namespace Orvane;

/// <summary>
/// The saved state of the current battle, from which it resumes at the start of its current wave after the game was closed. Only
/// the master saves it.
/// </summary>
public sealed class BattleData : SaveData
{
    public const string SaveKey = "battleData";

    private static readonly Local<BattleData> Current = new(LoadOrCreate);

    /// <summary>False for a resumed battle.</summary>
    [NotSaved]
    public bool isNew;

    private FieldDefenseLine? _fieldDefenseLine;
    private readonly List<FieldParty> _fieldParties = [];

    // Indexed by launcher slot.
    private int[] _spawnedCount = [];
    private int[] _usedSkillTurn = [];

    /// <summary>Seconds until the next launch. Empty in records of earlier versions.</summary>
    private float[] _coolTimes = [];

    private int _continueCount;
    private bool _gameOver;

    /// <summary>The start or a continue has been requested, but the server's reply has not arrived.</summary>
    private bool _isUnconfirmed;

    private QuestType _questType;
    private readonly HashSet<int> _deadFixedEnemyInstances = [];

    /// <summary>Battle time at which each wave started.</summary>
    private readonly List<float> _waveStartTimes = [];

    private float _currentWaveStartedTime;
    private float _lockedDurationSum;
    private Chapter? _chapter;
    private readonly StageContainer _area = new();
    private Ship? _ship;
    private readonly List<Party?> _parties = [];
    private readonly List<Party?> _multiOwnParties = [];
    private Friend? _friend;
    private float _bombChargeRate;
    private int _money;
    private Dictionary<int, int> _destroyedEnemyCount = [];
    private int _destroyedBossCount;
    private int _challengeBossLevel;
    private bool _isSaveForbidden;
    private string _tag = "";

    public BattleData()
        : base(SaveKey)
    {
    }

    public static BattleData Instance => Current.Value;

    public FieldDefenseLine? FieldDefenseLine => _fieldDefenseLine;
    public IReadOnlyList<FieldParty> FieldParties => _fieldParties;
    public IReadOnlyList<int> UsedSkillTurn => _usedSkillTurn;
    public IReadOnlyList<float> CoolTimes => _coolTimes;
    public bool IsContinue => _continueCount > 0;
    public bool IsGameOver => _gameOver;
    public ISet<int> DeadFixedEnemyInstances => _deadFixedEnemyInstances;

    /// <summary>When the last wave began; 0 before the first.</summary>
    public float ElapsedTime => _waveStartTimes is [.., var last] ? last : 0;
    public int WaveIndex => Math.Max(0, _waveStartTimes.Count - 1);
    public float CurrentWaveStartedTime => _currentWaveStartedTime;
    public float LockedDurationSum => _lockedDurationSum;
    public Chapter? Chapter => _chapter;
    public Ship? Ship => _ship;

    /// <summary>The units of all players, indexed by launcher slot.</summary>
    public List<Party?> Parties => _parties;
    public List<Party?> MultiOwnParties => _multiOwnParties;
    public Friend? Friend => _friend;
    public float BombChargeRate => _bombChargeRate;
    public int Money => _money;

    /// <summary>Number of defeated enemies per tribe.</summary>
    public IReadOnlyDictionary<int, int> DestroyedEnemyCount => _destroyedEnemyCount;
    public int DestroyedBossCount => _destroyedBossCount;

    public Area? Area
    {
        get => _area.Form as Area;
        set => _area.Set(value);
    }

    public int ChallengeBossLevel
    {
        get => _challengeBossLevel;
        set => _challengeBossLevel = value;
    }

    public bool IsSaveForbidden
    {
        get => _isSaveForbidden;
        set => _isSaveForbidden = value;
    }

    /// <summary>The tutorial step the battle belongs to.</summary>
    public string Tag
    {
        get => _tag;
        set => _tag = value;
    }

    /// <summary>Replaces the record with one for a new battle.</summary>
    public static void Set(BattleParameter parameter)
    {
        var data = new BattleData { isNew = true };
        data.Fill(parameter);
        Current.Value = data;
    }

    /// <summary>
    /// Goes back to the saved record, because the one in memory may hold a win that was never booked. Then resolves a start or continue
    /// whose reply never arrived. The player's data must be synchronised: if the chapter's counts include the request, it was paid for.
    /// </summary>
    public static void Recover()
    {
        Current.Clear();
        var data = Instance;
        if (!data._isUnconfirmed)
            return;
        if (data.Chapter is not { Form.Belonging: { } booked } sent
            || (booked.ChallengingCount, booked.ContinueCount) != (sent.ChallengingCount, sent.ContinueCount))
            data.Remove(isClearInstance: true);
        else if (data.IsGameOver)
            data.Continue();
        else
            data.Confirm();
    }

    /// <summary>Whether the battle can be resumed: its chapter exists. The server accepts the win even if the quest has ended meanwhile.</summary>
    public bool IsValid() => _chapter?.Form?.Quest is not null;

    /// <summary>Saves the record. Does nothing on a guest.</summary>
    /// <param name="isUpdatingBattleDataBeforeSaving">Whether to copy the running battle's progress first.</param>
    public void Save(bool isUpdatingBattleDataBeforeSaving)
    {
        var battle = IBattle.HasInstance ? IBattle.Instance.Progress : null;
        if (_isSaveForbidden || battle?.IsMasterClient == false)
            return;
        if (isUpdatingBattleDataBeforeSaving && battle is not null)
        {
            _bombChargeRate = battle.BombChargeRate;
            if (!battle.IsGameOver)
                SaveAtChangeWave(battle);
            else if (_money == 0)
                _money = battle.Money;
        }
        Save();
    }

    /// <summary>Saves the record while the server is asked to charge for the start. See <see cref="Recover"/>.</summary>
    public void SaveUnconfirmed()
    {
        _isUnconfirmed = true;
        Save(isUpdatingBattleDataBeforeSaving: false);
    }

    /// <summary>
    /// Saves the battle as it will be after a continue (full ship, no cats in the field) while the server is asked to charge for it.
    /// </summary>
    /// <param name="refund">The money that comes with the continue.</param>
    public void SaveUnconfirmedContinue(int refund)
    {
        SaveAtChangeWave(IBattle.Instance.Progress!);
        _money += refund;
        _fieldParties.Clear();
        _fieldDefenseLine?.Heal();
        SaveUnconfirmed();
    }

    /// <summary>Call when the server has charged for the start.</summary>
    public void Confirm()
    {
        _isUnconfirmed = false;
        Save(isUpdatingBattleDataBeforeSaving: false);
    }

    /// <param name="isClearInstance">Whether to also reset <see cref="Instance"/>.</param>
    public void Remove(bool isClearInstance)
    {
        Remove();
        if (isClearInstance)
            Current.Clear();
    }

    /// <summary>Call when the server has charged for a continue.</summary>
    public void Continue()
    {
        _continueCount++;
        _gameOver = _isUnconfirmed = false;
        Save(isUpdatingBattleDataBeforeSaving: true);
    }

    public void GameOver()
    {
        _gameOver = true;
        Save(isUpdatingBattleDataBeforeSaving: true);
    }

    public bool IsDeadFixedEnemy(int instanceId) => instanceId >= 0 && _deadFixedEnemyInstances.Contains(instanceId);

    public void ClearDeadFixedEnemy() => _deadFixedEnemyInstances.Clear();

    /// <summary>Records a wave's start time. An index beyond the next wave is treated as the next wave.</summary>
    public void SetWaveStartTime(int waveIndex, float time)
    {
        if (waveIndex < _waveStartTimes.Count)
            _waveStartTimes[waveIndex] = time;
        else
            _waveStartTimes.Add(time);
    }

    public int FieldPartyCount(int index) => _fieldParties.Count(party => party.slotId == index);

    /// <summary>The slot's launch count, excluding cats that are still on the field.</summary>
    public int FixSpawnedCount(int index) => _spawnedCount[index] - FieldPartyCount(index);

    /// <summary>The parameter for resuming the saved battle. A room battle resumes as a solo battle.</summary>
    public BattleParameter GetParameter()
    {
        var quest = QuestParameterFactory.Create(_questType)!;
        quest.Chapter = _chapter;
        if (Area is { } area)
            quest.Area = area;
        (quest as NormalQuestParameter)?.Difficulty = _chapter!.Form!.Difficulty;
        var shared = new BattleParameter.SharedProperty { ship = _ship, parties = new() { [0] = [.. _parties] } };
        NetplayPropertyUtil.SetRoomCustomProperty(BattleParameter.SharedProperty.Key, shared.Serialize());
        return new BattleParameter
        {
            questParameter = quest,
            sharedProperty = shared,
            Friend = _friend,
            multiOwnParties = _multiOwnParties.Count > 0 ? [.. _multiOwnParties] : null,
        };
    }

    /// <summary>A lost battle cannot be resumed, so its record is ignored unless a continue was under way.</summary>
    private static BattleData LoadOrCreate() =>
        Load<BattleData>(SaveKey) is { } saved && (!saved._gameOver || saved._isUnconfirmed) ? saved : new BattleData();

    private void Fill(BattleParameter parameter)
    {
        var quest = parameter.questParameter!;
        _chapter = quest.Chapter;
        _area.Set(quest.Area);
        _questType = quest.quest?.QuestType ?? QuestType.Others;
        _ship = parameter.sharedProperty!.ship;
        _parties.AddRange(BattleEnergy.ArrangeBySlot(parameter.sharedProperty.parties ?? []));
        _multiOwnParties.AddRange(parameter.multiOwnParties ?? []);
        _friend = parameter.Friend;
        if (_chapter?.Form is not Chapters.Challenge challenge || _chapter.ChallengeInfo is not { } info)
            return;
        _challengeBossLevel = challenge.LevelFloor < challenge.LevelCeil
            ? Game.Current.Random.Next(challenge.LevelFloor, challenge.LevelCeil)
            : challenge.LevelFloor;
        info.LastBossLevel = _challengeBossLevel;
    }

    private void SaveAtChangeWave(IBattleProgress battle)
    {
        _money = battle.Money;
        _spawnedCount = [.. _parties.Select((_, slot) => battle.GetSpawnedCount(slot))];
        _usedSkillTurn = [.. _parties.Select((_, slot) => battle.GetUsedSkillTurn(slot))];
        _coolTimes = [.. _parties.Select((_, slot) => battle.GetCoolTime(slot))];
        _fieldParties.Clear();
        foreach (var unit in battle.FindParties())
        {
            if (unit.IsDefenseLine)
                _fieldDefenseLine = new FieldDefenseLine(unit);
            else
                _fieldParties.Add(new FieldParty(unit));
        }
        _currentWaveStartedTime = battle.CurrentWaveStartedTime;
        _lockedDurationSum = battle.LockedDurationSum;
        (_destroyedEnemyCount, _destroyedBossCount) = (battle.DestroyedEnemyCount.ToDictionary(), battle.DestroyedBossCount);
    }
}
