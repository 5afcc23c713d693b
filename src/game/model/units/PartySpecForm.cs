/*
 * Holds the data of one evolution stage and turns it into battle stats for a particular unit.
 * CalculateStatus interpolates the stats that grow with level, copies the fixed ones, then applies
 * the level bonuses and, on request, the abilities. These steps change one PartyStatus in turn, so
 * their order affects the result. Linked data such as the skill, magic and level bonus sits in
 * containers and is read through properties that can return null.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>A unit's stats and abilities at one evolution stage.</summary>
public sealed class PartySpecForm : UnitSpecForm
{
    /// <summary>The position in the catalogue.</summary>
    public readonly int orderNo;

    /// <summary>A prefix shown before the name, such as "ひるね隊長の".</summary>
    public readonly string title = "";

    /// <summary>Seconds between two launches.</summary>
    public readonly float spawnInterval;

    /// <summary>Money that a launch costs.</summary>
    public readonly int cost;
    /// <summary>
    /// Also selects the row of Consts.MaxLevels that decides how often the unit can be graded up.
    /// </summary>
    public readonly RarityType rarity;

    /// <summary>The maximum number of launches per battle, when that limit is enabled.</summary>
    public readonly int spawnLimited;
    private readonly SpriteContainer _cutInSprite = new();

    /// <summary>At level 1.</summary>
    public readonly GainStatus minStatus = new();

    /// <summary>At the highest level that the unit can reach.</summary>
    public readonly GainStatus maxStatus = new();
    public readonly UnitType type;
    public readonly GenderType gender;
    public readonly StrikeType strikeType;
    public readonly StrikeMovementType strikeMovement;
    private readonly float _strikeHomingAngularVelocity;
    public readonly float strikeMoveLength;
    public readonly float strikeVelocity;
    /// <summary>
    /// Tells whether secondStrikeVelocity counts; CalculateStatus copies the velocity either way
    /// and passes this on as a bit option.
    /// </summary>
    public readonly bool hasSecondStrikeVelocity;
    public readonly float secondStrikeVelocity;

    /// <summary>The damage share of each hit of one combat attack.</summary>
    public readonly float[] combatAttackRates = [1];
    private readonly SkillContainer _skill = new();
    private readonly int _skillChargeTurnCount;
    private readonly MagicContainer _magic = new();
    public readonly int magicCount;
    public readonly int initialMagicLevel;
    [NonDependency]
    private readonly PartyLevelBonusContainer _levelBonus = new();
    /// <summary>
    /// Runs parallel to requiredCountsOfEvolutiveItem: the item at index 1 needs the count at index
    /// 1. EvolveRequest drops entries that have no partner, so both lists should have the same
    /// length.
    /// </summary>
    private readonly EvolutiveItemContainers _evolutiveItems = new();

    /// <summary>How many of each evolution item are needed to evolve.</summary>
    public readonly int[] requiredCountsOfEvolutiveItem = [];
    public readonly GameObjectContainer combatEffect = new();
    [NonDependency]
    private readonly PartyLevelupCostsContainer _levelupCosts = new();
    [NonDependency]
    private readonly RarityTypeTableContainer _rarityTypeTable = new();
    [NonDependency]
    private readonly BondBonusContainers _bondBonuses = new();

    public Sprite? CutInSprite => _cutInSprite.Asset;
    public SkillForm? Skill => _skill.Form;
    public bool HasSkill => Skill is not null;
    public int SkillChargeTurnCount => _skillChargeTurnCount;
    public MagicForm? Magic => _magic.Form;
    /// <summary>
    /// Read from the container itself, so it does not depend on LevelBonus being non-null.
    /// </summary>
    public int LevelBonusId => _levelBonus.Id;
    public PartyLevelBonusForm? LevelBonus => _levelBonus.Form;
    public EvolutiveItemForm?[] EvolutiveItems => _evolutiveItems.Forms;
    public PartyLevelupCostsForm? LevelupCosts => _levelupCosts.Form;
    public RarityTypeTableForm? RarityTypeTable => _rarityTypeTable.Form;
    public BondBonusForm?[] BondBonuses => _bondBonuses.Forms;

    /// <summary>
    /// The row holds one maximum level per grade, including the grade before any grade-up, so a row
    /// of five levels allows four grade-ups.
    /// </summary>
    public int MaxGradeUpCount => Consts.MaxLevels[rarity].Length - 1;

    public bool IsReflectingUnit => strikeType == StrikeType.Reflecting;
    public bool IsPiercingUnit => strikeType == StrikeType.Penetration;
    public bool IsAdsorptionUnit => strikeType == StrikeType.Adsorption;

    /// <summary>The template that the unit is instantiated from in battle.</summary>
    public string PrefabPath => "NetplayViews/UnitPrefabs/PartyUnits/" + (prefabName.Length > 0 ? prefabName : "PartyUnit");

    /// <summary>
    /// Builds a new status on every call, so the caller may change the result freely. Without
    /// abilities it still includes the level bonuses, and CalculateAbilities can be run on it
    /// later.
    /// </summary>
    public PartyStatus CalculateStatus(Party party, bool withAbilities)
    {
        // Supplies combat attack, strike attack, life and magic power for the unit's level. The
        // other stats start from the same stage data at every level and change with level through
        // the bonuses below.
        var gain = GainStatus.Lerp(minStatus, maxStatus, party.Level, party.GradeUpMaxLevel);
        var status = new PartyStatus
        {
            // A helper has twice the cooldown.
            spawnInterval = party.isHelp ? spawnInterval * 2 : spawnInterval,
            combatAttack = gain.combatAttack,
            combatAttackInterval = combatAttackInterval,
            combatVelocity = combatVelocity,
            life = gain.life,
            magicPower = gain.magicPower,
            magicCount = magicCount,
            magicLevel = initialMagicLevel,
            skillChargeTurnCount = _skillChargeTurnCount,
            strikeAttack = gain.strikeAttack,
            strikeMoveLength = strikeMoveLength,
            strikeVelocity = strikeVelocity,
            strikeMovement = strikeMovement,
            strikeHomingAngularVelocity = _strikeHomingAngularVelocity,
            secondStrikeVelocity = secondStrikeVelocity,
            attackTriggerRange = attackTriggerRange,
            areaBlastRange = areaBlastRange,
            escapeTriggerRange = escapeTriggerRange,
            cost = cost,
            elementType = elementType,
            sizeType = sizeType,
            tribalType = TribalType,
            bossRank = bossRank,
            specialCombatAttackRates = [1],
        };
        // The velocity alone does not show whether a second one applies, so the flag is set
        // separately.
        status.SetBitOptions(UnitStatus.BitOptions.SecondStrikeVelocity, hasSecondStrikeVelocity);
        // Must come before the abilities, which then start from the raised values: a strike attack
        // of 100 with a Plain bonus of 20 reaches them as 120.
        CalculateLevelBonus(status, party.Level);
        if (withAbilities)
            CalculateAbilities(status, party);
        return status;
    }

    /// <summary>
    /// Does nothing when the stage has no level bonus. CalculateStatus has already called this, so
    /// calling it again on its result would apply the bonuses a second time.
    /// </summary>
    public void CalculateLevelBonus(PartyStatus status, int level) => LevelBonus?.Calculate(status, level);

    /// <summary>
    /// Gathers the abilities in one manager first and applies them together in a single pass over
    /// the status. Use it on a status made without abilities, or they are applied twice.
    /// </summary>
    public void CalculateAbilities(PartyStatus status, Party party)
    {
        var effects = new StatusEffectManager();
        foreach (var ability in party.AllAbilities)
            effects.Add(ability);
        effects.CalculateStatus(status);
    }
}

public sealed class PartySpecContainer : Container<PartySpecForm>;

public sealed class PartySpecContainers : Containers<PartySpecContainer, PartySpecForm>;
