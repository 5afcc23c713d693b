using Orvane.Assets;

namespace Orvane;

public enum CustomizeItemGrade
{
    G = 0,
    F = 1,
    E = 2,
    D = 3,
    C = 4,
    B = 5,
    A = 6,
    S = 7,
}

/// <summary>A part for one kind of ship equipment. There is one record for each kind and grade.</summary>
public sealed class CustomizeItemForm : Form
{
    private static readonly Local<Dictionary<int, CustomizeItemForm>> Cache = new(() => []);

    public readonly string description = "";
    public readonly SpriteContainer icon = new();
    private readonly CustomizeItemGrade _grade;
    private readonly ShipEquipmentType _equipmetType;

    public CustomizeItemGrade Grade => _grade;
    public ShipEquipmentType EquipmentType => _equipmetType;

    public ShipEquipmentCategory EquipmentCategory => _equipmetType switch
    {
        ShipEquipmentType.MoneyCapacity or ShipEquipmentType.InitialMoney or ShipEquipmentType.MoneySpeed => ShipEquipmentCategory.Money,
        ShipEquipmentType.BombAttack or ShipEquipmentType.BombRange or ShipEquipmentType.BombSpeed => ShipEquipmentCategory.Bomb,
        _ => ShipEquipmentCategory.Life,
    };

    public static int GetKey(ShipEquipmentType type, CustomizeItemGrade grade) => (int)type * 100 + (int)grade;

    public static CustomizeItemForm? Load(ShipEquipmentType type, CustomizeItemGrade grade)
    {
        InitialCacheIfStill();
        return Cache.Value.GetValueOrDefault(GetKey(type, grade));
    }

    /// <summary>The part of this grade for a random kind of equipment.</summary>
    public static CustomizeItemForm? Choice(CustomizeItemGrade grade) =>
        Load((ShipEquipmentType)Game.Current.Random.Next(ShipEquipment.Count), grade);

    /// <summary>False also after the records were unloaded.</summary>
    private static bool HasCache => Cache.Value.Values.FirstOrDefault().IsAlive();

    private static void InitialCacheIfStill()
    {
        if (HasCache)
            return;
        Cache.Value = Asset.FindAssetNames<CustomizeItemForm>()
            .Select(Asset.Load<CustomizeItemForm>).OfType<CustomizeItemForm>()
            .ToDictionary(form => GetKey(form.EquipmentType, form.Grade));
    }
}

public sealed class CustomizeItemContainer : Container<CustomizeItemForm>;

public sealed class CustomizeItemContainers : Containers<CustomizeItemContainer, CustomizeItemForm>;
