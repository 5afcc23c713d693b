using System.Buffers.Binary;
using Orvane.Assets;
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>One unit (a cat): owned, borrowed as a helper, or only displayed. A player owns at most one per family.</summary>
public sealed class Party : IFormAccessible, IParameterable, ICharacter
{
    /// <summary>The size of a serialized unit in multiplayer messages.</summary>
    public const int SerializedLength = 32;

    private readonly PartyContainer _party = new();
    private int _experience;
    private int _level;
    private int _previousExperience;
    private int _previousLevel;

    /// <summary>The number of duplicates merged into this unit. Each raises its level cap.</summary>
    public int gradeUpCount;

    /// <summary>The index of its evolution stage.</summary>
    public int evolvedCount;

    /// <summary>The highest stage that the player has had of this family, for the catalogue.</summary>
    public int highestEvolvedCount;

    /// <summary>Locked against selling.</summary>
    public bool isProrected;

    /// <summary>How many times the player has obtained a unit of this family.</summary>
    public int partyLog = 1;

    /// <summary>False for one that the player has sold.</summary>
    public bool hasParty = true;

    /// <summary>Lent by a friend.</summary>
    public bool isHelp;

    [NotSaved]
    private PartyStatus? _status;

    [NotSaved]
    private Grade? _grade;

    private readonly AbilityContainers _bondBonusAbilities = new();

    [NotSaved]
    private AbilityForm[]? _allAbility;

    private long _gotTime;

    public Party() => Initialize(Consts.MinLevel);

    public Party(int id)
        : this(id, Consts.MinLevel) { }

    public Party(int id, int level)
    {
        Id = id;
        Initialize(level);
    }

    public Party(Dictionary<string, object?> data) => Parse(data);

    public int Id
    {
        get => _party.Id;
        set => _party.Set(value);
    }

    public PartyForm Form
    {
        get => _party.Form ?? throw new InvalidOperationException($"There is no unit {Id}.");
        set => _party.Set(value);
    }

    public Form? BelongingForm
    {
        get => _party.Form;
        set => _party.Set(value as PartyForm);
    }

    /// <summary>The record of its current evolution stage.</summary>
    public PartySpecForm SpecForm =>
        Form.Forms[evolvedCount] ?? throw new InvalidOperationException($"Unit {Id} has no stage {evolvedCount}.");

    public int Level => _level;
    public int PreviousExperience => _previousExperience;
    public int PreviousLevel => _previousLevel;

    /// <summary>When the player got it, in Unix seconds.</summary>
    public long gotTime
    {
        get => _gotTime;
        set => _gotTime = value;
    }

    public int DefaultMaxLevel => MaxLevels[0];
    public int CurrentMaxLevel => MaxLevels[gradeUpCount];

    /// <summary>The highest level that it can ever reach.</summary>
    public int GradeUpMaxLevel => MaxLevels[^1];
    public int CurrentMaxGradeUpCount => SpecForm.MaxGradeUpCount;
    public bool IsMaxLevel => _level == CurrentMaxLevel;
    public bool CanLevelUp => !IsMaxLevel;
    public int NextLevel => IsMaxLevel ? _level : _level + 1;
    public bool IsMaxGradeUp => gradeUpCount == CurrentMaxGradeUpCount;
    public int LimitOverCount => gradeUpCount;
    public int HasCount => gradeUpCount + 1;
    public bool IsOverRare => SpecForm.rarity > RarityType.Normal;
    public int MaxEvolveCount => Form.MaxEvolveCount;
    public bool IsEvolved => evolvedCount > 0;
    public bool CanEvolve => evolvedCount < MaxEvolveCount && Form.Forms[evolvedCount + 1]?.InDuration(ServerTime.Now) == true;

    public int EvolveCost => Prices.GetEvolveCost(SpecForm.rarity);
    public int SellNormalCoin => Prices.GetSellNormalCoin(SpecForm.rarity);
    public int SellMedal => Prices.GetSellMedal(SpecForm.rarity);

    /// <summary>A fifth of what each level has cost.</summary>
    public int SellNormalCoinLevelBonus =>
        Enumerable.Range(1, Math.Max(0, _level - 1)).Sum(level => GetExperienceForLevelingup(SpecForm, level) / 5);
    public int SellNormalCoinPrice => SellNormalCoinLevelBonus + SellNormalCoin * HasCount;
    public int SellMedalPrice => SellMedal * HasCount;

    /// <summary>The experience, or the equal number of coins, still needed for the next level.</summary>
    public int NormalCoinForLevelingUp => Math.Max(0, GetExperienceForLevelingup(SpecForm, _level) - _experience);
    public int ExperienceForLevelingUp => NormalCoinForLevelingUp;
    public float ExperienceRate => IsMaxLevel ? 0 : (float)_experience / GetExperienceForLevelingup(SpecForm, _level);
    public float PreviousExperienceRate => (float)_previousExperience / GetExperienceForLevelingup(SpecForm, _previousLevel);

    public PartyStatus Status => _status ?? CalculateStatus(withAbilities: false);
    public Grade Grade => _grade ??= new Grade(this);
    public int MagicLevel => Status.magicLevel;
    public int SkillChargeTurnCount => Status.skillChargeTurnCount;
    public IReadOnlyList<AbilityForm> Abilities => SpecForm.Abilities;
    public AbilityForm[] AllAbilities => _allAbility ??= GetAllAbilities();

    private int[] MaxLevels => Consts.MaxLevels[SpecForm.rarity];
    private RarityTypeTableForm Prices => SpecForm.RarityTypeTable!;

    /// <summary>
    /// The experience within the current level. Setting a value above the level's requirement levels up, as far as the level cap,
    /// where any excess is discarded.
    /// </summary>
    public int Experience
    {
        get => _experience;
        set
        {
            var wasBelowDefault = _level < DefaultMaxLevel;
            var level = _level;
            while (level < CurrentMaxLevel && value >= GetExperienceForLevelingup(SpecForm, level))
                value -= GetExperienceForLevelingup(SpecForm, level++);
            SetLevel(level, resetExperience: false);
            if (wasBelowDefault && level >= DefaultMaxLevel)
                GameData.Instance.Achievement.RecordPartyPowerUp(this);
            _experience = IsMaxLevel ? 0 : value;
        }
    }

    /// <summary>The experience, or the equal number of coins, needed to go from a level to the next.</summary>
    public static int GetExperienceForLevelingup(PartySpecForm spec, int level) => spec.LevelupCosts![level];

    public void Initialize(int level)
    {
        _gotTime = UnixTime.FromDateTime(ServerTime.Now);
        InitializeLevel(level);
    }

    public void InitializeLevel(int level)
    {
        _level = _previousLevel = level;
        _experience = _previousExperience = 0;
        ResetStatusCache();
    }

    public void SetLevel(int level, bool resetExperience)
    {
        _previousLevel = _level;
        _previousExperience = _experience;
        if (resetExperience)
            _experience = 0;
        _level = level;
        ResetStatusCache();
    }

    /// <summary>The coins needed to reach the target level.</summary>
    public int CalculateNormalCoinForLevelingUp(int targetLevel)
    {
        if (IsMaxLevel)
            return 0;
        var coins = NormalCoinForLevelingUp;
        for (var level = _level + 1; level < targetLevel; level++)
            coins += GetExperienceForLevelingup(SpecForm, level);
        return TimeCampaignHelper.isEnabled(TimeCampaignType.PowerUpCoinHalf) ? coins / 2 : coins;
    }

    /// <summary>The level cap that it has, had or will have with this many grade-ups.</summary>
    public int GetMaxLevel(int gradeUps) => MaxLevels[gradeUps];

    /// <summary>Merges a duplicate, which raises the level cap.</summary>
    public void LimitOver()
    {
        if (IsMaxGradeUp)
            return;
        gradeUpCount++;
        if (IsMaxGradeUp)
            GameData.Instance.Achievement.RecordPartyMaxGradeUp(this);
    }

    /// <summary>Check <see cref="CanEvolve"/> first.</summary>
    public void Evolve()
    {
        evolvedCount++;
        _allAbility = null;
        ResetStatusCache();
    }

    public void ResetStatusCache()
    {
        _status = null;
        _grade = null;
    }

    public PartyStatus CalculateStatus(bool withAbilities) => _status = SpecForm.CalculateStatus(this, withAbilities);

    public Party Clone()
    {
        var clone = (Party)MemberwiseClone();
        clone.ResetStatusCache();
        return clone;
    }

    /// <summary>
    /// Takes over the server's values from another instance of the same unit, and returns this one. The previous level and experience
    /// stay: the server does not know them, and the result screen may be about to show them.
    /// </summary>
    internal Party CopyFrom(Party other)
    {
        (_level, _experience, _gotTime) = (other._level, other._experience, other._gotTime);
        (gradeUpCount, evolvedCount, isProrected) = (other.gradeUpCount, other.evolvedCount, other.isProrected);
        (partyLog, hasParty) = (other.partyLog, other.hasParty);
        _allAbility = null;
        ResetStatusCache();
        return this;
    }

    public void SetHelp(bool value) => isHelp = value;

    /// <summary>False if the unit is locked, is the leader, or is in a deck.</summary>
    public bool canBeSold()
    {
        var parties = GameData.Instance.Parties;
        return !isProrected && parties.Leader?.Id != Id && !parties.Deck.Contains(this);
    }

    public void Sell()
    {
        if (canBeSold())
            GameData.Instance.Parties.Sell(this);
    }

    /// <summary>A score used to build a deck automatically.</summary>
    public float ComputeStrength()
    {
        var (start, end) = (Consts.StrengthOfRarityBase[SpecForm.rarity], Consts.StrengthOfRarityMax[SpecForm.rarity]);
        return start + (end - start) / GradeUpMaxLevel * _level;
    }

    /// <summary>
    /// Whether a duplicate becomes a <see cref="MaxGradeUpOverRarePresent"/> once the unit is at its maximum grade. It becomes coins if
    /// the unit is common or the player holds as many of these items as fit.
    /// </summary>
    public bool IsSurplusPresent => IsOverRare && MaxGradeUpOverRarePresent.Receivable;

    /// <summary>The present given for a duplicate once the unit is at its maximum grade.</summary>
    public Present MaxGradeUpOverRarePresent => new()
    {
        formType = ResourceType.LimitOver,
        formId = Extend.Load((LimitOver.Type)(SpecForm.rarity - 1))!.id,
        amount = 1,
        description = GameText.Instance.presentOverRareMaxGradeUp,
    };

    /// <summary>Adds the abilities of those bond bonuses that include this unit's family.</summary>
    public void AddBondBonuses(IEnumerable<BondBonusForm> bonuses)
    {
        foreach (var bonus in bonuses)
        {
            if (bonus.PartyIds.Contains(Id))
                _bondBonusAbilities.Union(bonus.Abilities);
        }
        _allAbility = null;
    }

    public void ClearBondBonuses()
    {
        _bondBonusAbilities.Clear();
        _allAbility = null;
    }

    /// <summary>
    /// The unit's abilities. With an active bond it includes the bond's, and the result is filtered to abilities that apply to
    /// player units.
    /// </summary>
    public AbilityForm[] GetAllAbilities() => _bondBonusAbilities.Count == 0
        ? [.. Abilities]
        : [.. _bondBonusAbilities.Existing.Concat(Abilities).Where(ability => ability.Type is AbilityType.Common or AbilityType.Party)];

    public Dictionary<string, object> CreateParameter() =>
        throw new NotSupportedException("Units are not sent whole; each change has its own request.");

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("party_id");
        _experience = data.Int("experience");
        SetLevel(data.Int("level"), resetExperience: false);
        gradeUpCount = data.Int("grade_up_count");
        // The family may have lost a stage since.
        var lastStage = _party.Form?.MaxEvolveCount ?? int.MaxValue;
        evolvedCount = Math.Min(data.Int("evolved_count"), lastStage);
        highestEvolvedCount = data.ContainsKey("highest_evolved_count")
            ? Math.Clamp(data.Int("highest_evolved_count"), evolvedCount, lastStage)
            : evolvedCount;
        isProrected = data.Flag("is_prorected");
        partyLog = data.Int("party_log");
        hasParty = data.Flag("has_party");
        _gotTime = UnixTime.FromDateTime(data.Date("gottime"));
    }

    /// <summary>Serializes a unit for other players. Null, or a unit without an id, is written as zeros.</summary>
    public static byte[] Serialize(object? unit)
    {
        var data = new byte[SerializedLength];
        if (unit is not Party { Id: not 0 } party)
            return data;
        BinaryPrimitives.WriteInt32BigEndian(data, party.Id);
        BinaryPrimitives.WriteInt32BigEndian(data.AsSpan(4), party._level);
        BinaryPrimitives.WriteInt32BigEndian(data.AsSpan(8), party.gradeUpCount);
        BinaryPrimitives.WriteInt32BigEndian(data.AsSpan(12), party.evolvedCount);
        return data;
    }

    /// <summary>Deserializes a unit from another player. See <see cref="FromPeer"/>.</summary>
    public static Party? Deserialize(byte[] data) => data.Length < 16
        ? null
        : FromPeer(
            BinaryPrimitives.ReadInt32BigEndian(data), BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(4)),
            BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(8)), BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(12)));

    /// <summary>
    /// Creates a unit from another player's description. Returns null for an unknown family and clamps values that are out of range.
    /// </summary>
    public static Party? FromPeer(int id, int level, int gradeUpCount, int evolvedCount)
    {
        var party = new Party(id);
        if (party._party.Form is not { MaxEvolveCount: >= 0 } family)
            return null;
        party.evolvedCount = Math.Clamp(evolvedCount, 0, family.MaxEvolveCount);
        party.gradeUpCount = Math.Clamp(gradeUpCount, 0, party.CurrentMaxGradeUpCount);
        party.SetLevel(Math.Clamp(level, Consts.MinLevel, party.CurrentMaxLevel), resetExperience: false);
        return party;
    }
}
