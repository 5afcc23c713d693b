namespace Orvane;

public enum ShipEquipmentType
{
    Life = 0,
    MoneyCapacity = 1,
    InitialMoney = 2,
    MoneySpeed = 3,
    BombAttack = 4,
    BombRange = 5,
    BombSpeed = 6,
}

public enum ShipEquipmentCategory
{
    Life = 0,
    Bomb = 1,
    Money = 2,
}

/// <summary>One of a ship's seven upgradable pieces of equipment.</summary>
public sealed class ShipEquipment
{
    public const int MaxLevel = 10;
    public const int Count = 7;

    public readonly ShipEquipmentType type;

    /// <summary>The details of each level, starting with level 1.</summary>
    public readonly LevelDetail[] levelDetails = [];

    public string DisplayName => GameText.Instance.shipEquipmentLabels[(int)type];
    public string Description => GameText.Instance.shipEquipmentDescriptions[(int)type];
    public Sprite Icon => GlobalAssets.GetAssetArray<Sprite>("ShipEquipmentIconSprites")![(int)type];

    /// <summary>Always -1: equipment is not counted.</summary>
    public int BelongingCount => -1;

    public sealed class LevelDetail
    {
        /// <summary>The coins needed to reach this level.</summary>
        public readonly int normalCoin;
        private readonly CustomizeItemContainer _customizeItem = new();

        /// <summary>The number of parts needed to reach this level.</summary>
        public readonly int customizeItemCount;
        public readonly float performanceValue;

        public CustomizeItemForm? CustomizeItemForm => _customizeItem.Form;
    }
}
