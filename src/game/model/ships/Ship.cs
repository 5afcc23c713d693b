using System.Globalization;
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A ship that the player owns, with the levels of its seven pieces of equipment.</summary>
public sealed class Ship : FormAccessible<ShipContainer, ShipForm>, IParameterable
{
    private const string LevelsKey = "Ship.levels";
    private const string IdKey = "Ship.shipId";

    /// <summary>By <see cref="ShipEquipmentType"/>, each from 1 to 10.</summary>
    public List<int> levels = [.. Enumerable.Repeat(1, ShipEquipment.Count)];

    public Ship() { }

    public Ship(int id) => Id = id;

    public Ship(Dictionary<string, object?> data) => Parse(data);

    public int Life => ValueInt(ShipEquipmentType.Life);
    public int MoneyCapacity => ValueInt(ShipEquipmentType.MoneyCapacity);
    public int InitialMoney => ValueInt(ShipEquipmentType.InitialMoney);
    public int BombAttack => ValueInt(ShipEquipmentType.BombAttack);
    public float MoneySpeed => Value(ShipEquipmentType.MoneySpeed);
    public float BombRange => Value(ShipEquipmentType.BombRange);
    public float BombSpeed => Value(ShipEquipmentType.BombSpeed);

    public int NextLife => ValueInt(ShipEquipmentType.Life, 1);
    public int NextMoneyCapacity => ValueInt(ShipEquipmentType.MoneyCapacity, 1);
    public int NextInitialMoney => ValueInt(ShipEquipmentType.InitialMoney, 1);
    public int NextBombAttack => ValueInt(ShipEquipmentType.BombAttack, 1);
    public float NextMoneySpeed => Value(ShipEquipmentType.MoneySpeed, 1);
    public float NextBombRange => Value(ShipEquipmentType.BombRange, 1);
    public float NextBombSpeed => Value(ShipEquipmentType.BombSpeed, 1);

    /// <summary>Takes over the levels of another instance of the same ship.</summary>
    public Ship CopyFrom(Ship other)
    {
        levels = [.. other.levels];
        return this;
    }

    public int GetLevel(ShipEquipmentType type) => levels[(int)type];

    public int SetLevel(ShipEquipmentType type, int level) => levels[(int)type] = level;

    public void Levelup(ShipEquipmentType type)
    {
        if (!IsMaxLevel(type))
            levels[(int)type]++;
    }

    public bool IsMaxLevel(ShipEquipmentType type) => GetLevel(type) == ShipEquipment.MaxLevel;

    public bool IsNextMaxLevel(ShipEquipmentType type) => GetLevel(type) == ShipEquipment.MaxLevel - 1;

    /// <summary>The value formatted for display.</summary>
    public string EquipmentValue(ShipEquipmentType type) => FormatValue(type, Value(type));

    /// <inheritdoc cref="EquipmentValue"/>
    public string NextEquipmentValue(ShipEquipmentType type) => FormatValue(type, Value(type, 1));

    public static string FormatValue(ShipEquipmentType type, float value) => type switch
    {
        ShipEquipmentType.Life or ShipEquipmentType.MoneyCapacity or ShipEquipmentType.InitialMoney or ShipEquipmentType.BombAttack =>
            ((int)MathF.Floor(value)).ToString(CultureInfo.InvariantCulture),
        _ => value.ToString(CultureInfo.InvariantCulture),
    };

    // The cost of the next level. Don't call these at the maximum level.
    public int GetNextNormalCoin(ShipEquipmentType type) => NextLevelDetail(type).normalCoin;
    public CustomizeItemForm? GetNextCustomizeItem(ShipEquipmentType type) => NextLevelDetail(type).CustomizeItemForm;
    public int GetNextCustomizeItemCount(ShipEquipmentType type) => NextLevelDetail(type).customizeItemCount;

    /// <summary>Whether there is a next level and the player has the coins and parts for it.</summary>
    public bool CanPowerUp(ShipEquipmentType type) =>
        !IsMaxLevel(type)
        && GameData.Instance.Player.NormalCoin >= GetNextNormalCoin(type)
        && (GetNextCustomizeItem(type) is not { } part
            || GameData.Instance.CustomizeItems.GetCount(part) >= GetNextCustomizeItemCount(type));

    public Dictionary<string, object> CreateParameter() =>
        new() { ["ship_id"] = Id, ["levels"] = levels.ConvertAll(level => (object)level) };

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("ship_id");
        levels = [.. data.Ints("levels")];
    }

    /// <summary>Writes the ship into the properties of a room.</summary>
    public void Serialize(Dictionary<string, object> data)
    {
        data.Add(LevelsKey, levels.ToArray());
        data.Add(IdKey, Id);
    }

    public static bool IsSerializedIn(Dictionary<string, object> data) =>
        data.GetValueOrDefault(LevelsKey) is int[] && data.GetValueOrDefault(IdKey) is int;

    /// <summary>Reads a ship written by another player. Levels are clamped, and an unknown id becomes the initial ship.</summary>
    public void Deserialize(Dictionary<string, object> data)
    {
        var written = data.GetValueOrDefault(LevelsKey) as int[] ?? [];
        for (var i = 0; i < levels.Count; i++)
            levels[i] = Math.Clamp(written.ElementAtOrDefault(i), 1, ShipEquipment.MaxLevel);
        Id = data.GetValueOrDefault(IdKey) as int? ?? 0;
        if (Form is null)
            Id = Consts.InitialShipId;
    }

    private float Value(ShipEquipmentType type, int levelOffset = 0) => Form!.GetValue(type, GetLevel(type) + levelOffset);

    private int ValueInt(ShipEquipmentType type, int levelOffset = 0) => Form!.GetValueInt(type, GetLevel(type) + levelOffset);

    private ShipEquipment.LevelDetail NextLevelDetail(ShipEquipmentType type) => Form!.GetEquipment(type).levelDetails[GetLevel(type)];
}
