namespace Orvane;

public enum MissionType
{
    Normal = 0,
    Daily = 1000,
    Limited = 10000,
}

public enum MissionCategory
{
    Quest = 0,
    Unit = 1,
    Enemy = 2,
    Ship = 3,
    Gacha = 4,
    Other = 5,
}
