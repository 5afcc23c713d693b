namespace Orvane;

public enum GachaType
{
    DuvereCoin = 0,
    PricedCoin = 1,
    HighRareLimited = 2,
    SuperRareLimited = 3,
    UltraRareLimited = 4,
    Tutorial = 5,
}

public enum GachaCountType
{
    Single = 0,
    Multi = 1,
}
