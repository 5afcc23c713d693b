namespace Orvane;

public enum QuestType
{
    Normal = 0,
    Key = 1,
    Weekly = 2,
    WorldEvent = 3,
    Challenge = 4,
    Running = 5,
    Advent = 6,
    Others = 99,
}

public enum QuestChildType
{
    Chapter = 0,
    Stage = 1,
    Quest = 2,
}

/// <summary>Whether a quest is played alone, in rooms only, or both.</summary>
public enum NetworkMode
{
    Single = 0,
    Multionly = 1,
    Both = 2,
}

/// <summary>The values match <see cref="DayOfWeek"/>.</summary>
public enum Week
{
    Sunday = 0,
    Monday = 1,
    Tuesday = 2,
    Wednesday = 3,
    Thursday = 4,
    Friday = 5,
    Saturday = 6,
}

public enum KeyStageType
{
    Gear = 0,
    Coin = 1,
}

public enum BattleMode
{
    Single = 0,
    Multi = 1,
}

public enum MultiCoinType
{
    Master = 0,
    Guest = 1,
}
