namespace Orvane;

/// <summary>The values of the ship in a battle.</summary>
public sealed class DefenseLineStatus : PartyStatus
{
    /// <summary>The most money that the player can hold.</summary>
    public int moneyCapacity;

    public int initialMoney;

    /// <summary>Money gained per second.</summary>
    public float moneySpeed;

    public int bombAttack;

    /// <summary>Fraction of the field that the bomb covers.</summary>
    public float bombRange;

    /// <summary>Seconds until the bomb is ready.</summary>
    public float bombSpeed;

    // The number of hits at which an item of each kind is certain to appear.
    public int maxThresholdHitForHeal;
    public int maxThresholdHitForLittleHeal;
    public int maxThresholdHitForSpeedUp;
    public int maxThresholdHitForQuickCharge;
    public int maxThresholdHitForSkillMax;

    /// <summary>Per treasure rarity, the chances of an upgrade to bronze, silver and gold.</summary>
    public float[][] treasureRates = [];

    public float slatePieceRate;
    public float playerExpRate = 1;
    public float partyExpRate = 1;

    /// <summary>Abilities the ship grants to newly launched cats, keyed by form id.</summary>
    public Dictionary<int, AbilityContainers> partyAbilities = [];

    /// <summary>The treasure upgrade chances for a chapter difficulty.</summary>
    public static float[][] CreateTreasureRates(Difficulty difficulty)
    {
        var (one, two, three) = difficulty switch
        {
            Difficulty.Biginner => (0.06f, 0.03f, 0.015f),
            Difficulty.Advanced => (0.1f, 0.05f, 0.025f),
            _ => (0.08f, 0.04f, 0.02f),
        };
        return [[one, two, three], [0, one, two], [0, 0, one]];
    }

    /// <summary>
    /// The status that the ship will have at the start of a battle with these cats. The ships' own abilities are left out, because they
    /// only strengthen cats.
    /// </summary>
    public static DefenseLineStatus Forecast(Ship ship, Chapter chapter, IReadOnlyCollection<Party?> parties, TreasureEffects treasures)
    {
        var status = new DefenseLineStatus();
        status.Initialize(ship, chapter);
        var effects = new StatusEffectManager();
        foreach (var ability in BondBonusForm.FindShipAbilities(parties))
            effects.Add(ability);
        var useTypes = Array.ConvertAll(treasures.Ids, _ => StatusEffect.UseType.TreasurePower);
        effects.Add(attacher: null, treasures.Forms, treasures.Values, useTypes);
        effects.CalculateStatus(status);
        return status;
    }

    /// <summary>The value that belongs to this equipment.</summary>
    public float GetValue(ShipEquipmentType type) => type switch
    {
        ShipEquipmentType.Life => life,
        ShipEquipmentType.MoneyCapacity => moneyCapacity,
        ShipEquipmentType.InitialMoney => initialMoney,
        ShipEquipmentType.MoneySpeed => moneySpeed,
        ShipEquipmentType.BombAttack => bombAttack,
        ShipEquipmentType.BombRange => bombRange,
        _ => bombSpeed,
    };

    public void Initialize(Ship ship, Chapter chapter)
    {
        Initialize();
        bossRank = BossRank.Boss;
        life = ship.Life;
        moneyCapacity = ship.MoneyCapacity;
        initialMoney = ship.InitialMoney;
        moneySpeed = ship.MoneySpeed;
        bombAttack = ship.BombAttack;
        bombRange = ship.BombRange;
        bombSpeed = ship.BombSpeed;

        var form = ship.Form!;
        maxThresholdHitForHeal = form.maxThresholdHitForHeal;
        maxThresholdHitForLittleHeal = form.maxThresholdHitForLittleHeal;
        maxThresholdHitForSpeedUp = form.maxThresholdHitForSpeedUp;
        maxThresholdHitForQuickCharge = form.maxThresholdHitForQuickCharge;
        maxThresholdHitForSkillMax = form.maxThresholdHitForSkillMax;

        treasureRates = CreateTreasureRates(chapter.Form!.Difficulty);
        slatePieceRate = chapter.Form.ChapterReward.SlatePieceRate;
        playerExpRate = 1;
        partyExpRate = 1;
    }

    /// <summary>Grants the abilities to all cats of the form, skipping duplicates.</summary>
    public void GiveAbilities(PartySpecForm form, IEnumerable<AbilityForm?> abilities)
    {
        // Build a new list, because a clone of this status may share the old one.
        var all = new AbilityContainers();
        foreach (var ability in (partyAbilities.GetValueOrDefault(form.id)?.Forms ?? []).Concat(abilities))
            all.Union(ability);
        partyAbilities[form.id] = all;
    }

    public void IncreaseTreasureRate(float value)
    {
        foreach (var row in treasureRates)
        {
            for (var i = 0; i < row.Length; i++)
                row[i] *= value;
        }
    }

    public void IncreaseSlatePieceRate(float value) => slatePieceRate *= value;

    public override UnitStatus Clone()
    {
        var copy = (DefenseLineStatus)base.Clone();
        copy.treasureRates = [.. treasureRates.Select(row => row.ToArray())];
        copy.partyAbilities = new(partyAbilities);
        return copy;
    }
}
