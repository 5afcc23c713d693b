using Orvane.Stages;

namespace Orvane;

/// <summary>Which rooms the room search asks for. A new filter matches every room.</summary>
public sealed class RoomFilterParameter : ControllerParameter
{
    private const string Key = "RoomFilter";

    /// <summary>Null for all worlds.</summary>
    public World? world;

    /// <summary>Indexed by <see cref="Difficulty"/>.</summary>
    public readonly bool[] validDifficulties = new bool[Enum.GetValues<Difficulty>().Length];

    /// <summary>Indexed by <see cref="RoomSizeType"/>.</summary>
    public readonly bool[] validRoomSizeTypes = new bool[Enum.GetValues<RoomSizeType>().Length];

    /// <summary>Only rooms whose chapter rewards slate pieces that the player lacks.</summary>
    public bool validSlate;

    /// <summary>Only rooms whose chapter rewards treasures that are not complete.</summary>
    public bool validTreasure;

    public RoomFilterParameter() => Initialize();

    public void Initialize()
    {
        (world, validSlate, validTreasure) = (null, false, false);
        Array.Fill(validDifficulties, true);
        Array.Fill(validRoomSizeTypes, true);
    }

    /// <summary>The saved filter, or a new one if none was saved.</summary>
    public static RoomFilterParameter Load()
    {
        var (filter, saved) = (new RoomFilterParameter(), Game.Current.Preferences);
        if (saved.GetInt(Key) != 1)
            return filter;
        var worldId = saved.GetInt($"{Key}.World");
        filter.world = Asset.Contains<StageForm>(worldId) ? Asset.Load<StageForm>(worldId) as World : null;
        for (var i = 0; i < filter.validDifficulties.Length; i++)
            filter.validDifficulties[i] = saved.GetInt($"{Key}.Difficulties{i}") != 0;
        for (var i = 0; i < filter.validRoomSizeTypes.Length; i++)
            filter.validRoomSizeTypes[i] = saved.GetInt($"{Key}.RoomSizeTypes{i}") != 0;
        filter.validSlate = saved.GetInt($"{Key}.Slate") != 0;
        filter.validTreasure = saved.GetInt($"{Key}.Treasure") != 0;
        return filter;
    }

    public void Save()
    {
        var saved = Game.Current.Preferences;
        saved.Set($"{Key}.World", world?.id ?? 0);
        foreach (var (index, isWanted) in validDifficulties.Index())
            saved.Set($"{Key}.Difficulties{index}", isWanted ? 1 : 0);
        foreach (var (index, isWanted) in validRoomSizeTypes.Index())
            saved.Set($"{Key}.RoomSizeTypes{index}", isWanted ? 1 : 0);
        saved.Set($"{Key}.Slate", validSlate ? 1 : 0);
        saved.Set($"{Key}.Treasure", validTreasure ? 1 : 0);
        saved.Set(Key, 1);
    }

    /// <summary>The reward conditions, which the server does not check. With either on, only cleared chapters match.</summary>
    public bool WantsRewardsOf(ChapterForm chapter)
    {
        if (!validSlate && !validTreasure)
            return true;
        var data = GameData.Instance;
        var lacksPiece = !data.Slates.ExistAll(ChapterReward.FindChapterReward(RewardType.SlatePiece, chapter).SlatePieces);
        var lacksTreasure = !data.TreasurePowers.IsCompleteAll(ChapterReward.FindChapterReward(RewardType.Treasure, chapter).Treasures);
        return data.Chapters.IsComplete(chapter) && (validSlate && lacksPiece || validTreasure && lacksTreasure);
    }
}
