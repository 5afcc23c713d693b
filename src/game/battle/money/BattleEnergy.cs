using System.Numerics;

namespace Orvane.Battles;

/// <summary>The player's money in battle, and what his launches cost.</summary>
public sealed class BattleEnergy : Component
{
    /// <summary>Money comes in from then on.</summary>
    public bool isStarted;

    private readonly Party?[] _parties = new Party?[6];

    public bool IsReady => true;
    public int Money => 0;

    /// <summary>From 0 to 1.</summary>
    public float BombChargeRate => 0;

    /// <summary>The cats that can be launched, slot by slot.</summary>
    public IReadOnlyList<Party?> Parties => _parties;

    /// <summary>By the slots' cats.</summary>
    public IReadOnlyDictionary<Party, UnitCreator> UnitCreators { get; } = new Dictionary<Party, UnitCreator>();

    /// <summary>The slot that is launched next; -1 for none.</summary>
    public int CurrentCharacterIndex => -1;
    public DefenseLineStatus Status => DefenseLineUnit.Instance!.Status!;

    public void Initialize(Battle battle, IReadOnlyDictionary<int, Party?[]> parties, Ship ship) { }

    public void SetMoney(float value, bool immediately) { }

    public float GetMoneyIncreaseFor(float seconds) => Status.moneySpeed * seconds;

    /// <summary>Gives money to everybody in the room.</summary>
    public void IncreaseMoney(int amount, Vector3 position) { }

    public Party? GetCharacter(int slot) => slot >= 0 && slot < _parties.Length ? _parties[slot] : null;

    /// <summary>How near the next launch is: 1 when it can be.</summary>
    public float GetCurrentUnitProgress() => 0;

    /// <summary>A cat of a slot was launched.</summary>
    public void IncreaseUnitTurnCount(Party party, bool useSkill) { }

    /// <summary>The slots of players who have left go to those who are there.</summary>
    public void ReAuthorize() { }

    /// <summary>What is counted for each slot.</summary>
    public sealed class UnitCreator
    {
        public int SpawnedCount { get; set; }

        /// <summary>The launch with which the skill was used last.</summary>
        public int UsedSkillTurn { get; set; }

        public void SetSkillCount(int launches, int usedSkillTurn) => (SpawnedCount, UsedSkillTurn) = (launches, usedSkillTurn);
    }
}
