using Orvane.Assets;

namespace Orvane;

/// <summary>The player's base in battle: what each level of its equipment costs and gives.</summary>
public sealed class ShipForm : Form
{
    public readonly string description = "";

    /// <summary>What the guide says about the ship in the lab.</summary>
    public readonly string[] messages = [];
    public readonly SpriteContainer icon = new();
    public readonly SpriteContainer bombIcon = new();
    public readonly GameObjectContainer bombEffect = new();
    public readonly RarityType rarity;

    /// <summary>By <see cref="ShipEquipmentType"/>.</summary>
    public readonly ShipEquipment[] equipments = [];
    private readonly AbilityContainers _abilities = new();
    public readonly string prefabName = "";
    public readonly GameObjectContainer flipbookPrefab = new();

    // The number of hits at which a battle's item is certain to appear.
    public readonly int maxThresholdHitForHeal = Consts.MaxThresholdHitForHeal;
    public readonly int maxThresholdHitForLittleHeal = Consts.MaxThresholdHitForLittleHeal;
    public readonly int maxThresholdHitForSpeedUp = Consts.MaxThresholdHitForSpeedUp;
    public readonly int maxThresholdHitForQuickCharge = Consts.MaxThresholdHitForQuickCharge;
    public readonly int maxThresholdHitForSkillMax = Consts.MaxThresholdHitForSkillMax;

    /// <summary>Optional; replaces <see cref="icon"/> in the medal exchange.</summary>
    public readonly SpriteContainer MedalGiftIcon = new();

    public AbilityForm?[] Abilities => _abilities.Forms;

    public string PrefabPath => "NetplayViews/UnitPrefabs/ShipUnits/" + (prefabName.Length == 0 ? "DefenseLine" : prefabName);

    public ShipEquipment GetEquipment(ShipEquipmentType type) => equipments[(int)type];

    public float GetValue(ShipEquipmentType type, int level) => GetEquipment(type).levelDetails[level - 1].performanceValue;

    public int GetValueInt(ShipEquipmentType type, int level) => (int)MathF.Floor(GetValue(type, level));
}

public sealed class ShipContainer : Container<ShipForm>;

public sealed class ShipContainers : Containers<ShipContainer, ShipForm>;
