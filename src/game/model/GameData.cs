namespace Orvane;

public enum BanStatus
{
    None = 0,
    Full = 99,
}

/// <summary>Everything that the player owns and has done.</summary>
public sealed class GameData : SaveData
{
    private const string SaveKey = "gameData";

    private static readonly Local<GameData> Own = new(() => Load<GameData>(SaveKey) ?? new GameData());

    private BanStatus _banStatus;
    private User _player = new();

    private GameData()
        : base(SaveKey)
    {
    }

    public static GameData Instance => Own.Value;

    /// <summary>Whether there is a player: an account, and what belongs to it.</summary>
    public new static bool Exists => AccountData.Instance.Exists() && ((SaveData)Instance).Exists();

    public BanStatus BanStatus
    {
        get => _banStatus;
        set => _banStatus = value;
    }

    public User Player
    {
        get => _player;
        set => _player = value;
    }

    /// <summary>Starts with nothing. What is stored stays until it is removed or saved over.</summary>
    public static void Reset() => Own.Value = new GameData();
}
