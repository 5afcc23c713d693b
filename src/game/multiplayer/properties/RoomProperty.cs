namespace Orvane;

/// <summary>The shared properties of a room and its host.</summary>
public sealed class RoomProperty : NetplayProperty
{
    public static readonly string KeyRank = "c";
    public static readonly string KeyLeader = "d";
    public static readonly string KeySecret = "e";
    public static readonly string KeyLatitude = "f";
    public static readonly string KeyLongitude = "g";
    public static readonly string KeyWillStartTime = "h";
    public static readonly string KeyRoomType = "i";
    public static readonly string KeyShip = "j";
    public static readonly string KeyRoomSizeType = "k";
    public static readonly string KeyChapter = "l";
    public static readonly string KeyMasterCode = "m";

    public RoomProperty()
        : this([])
    {
    }

    public RoomProperty(Dictionary<string, object?> table)
        : base(table)
    {
    }

    public int Rank
    {
        get => GetRank(properties);
        set => properties[KeyRank] = value;
    }

    /// <summary>The host's leading unit.</summary>
    public Party? Leader
    {
        get => GetLeader(properties);
        set => properties[KeyLeader] = value;
    }

    /// <summary>The password. It stays in the host's own table.</summary>
    public string Secret
    {
        get => GetSecret(properties);
        set => properties[KeySecret] = value;
    }

    public float Latitude
    {
        get => GetLatitude(properties);
        set => properties[KeyLatitude] = value;
    }

    public float Longitude
    {
        get => GetLongitude(properties);
        set => properties[KeyLongitude] = value;
    }

    /// <summary>Room time at which the battle starts.</summary>
    public double WillStartTime
    {
        get => GetWillStartTime(properties, out _);
        set => properties[KeyWillStartTime] = value;
    }

    public RoomType RoomType
    {
        get => GetRoomType(properties);
        set => properties[KeyRoomType] = (int)value;
    }

    /// <summary>The ship that all players defend. The getter returns a new object each time.</summary>
    public Ship Ship
    {
        get => GetShip(properties);
        set => SetShip(value);
    }

    /// <summary>The chapter being played. The getter returns a new object each time.</summary>
    public Chapter Chapter
    {
        get => GetChapter(properties);
        set => SetChapter(value);
    }

    public RoomSizeType RoomSizeType
    {
        get => GetRoomSizeType(properties);
        set => properties[KeyRoomSizeType] = (int)value;
    }

    /// <summary>Player code of the designated host.</summary>
    public string MasterCode
    {
        get => GetMasterCode(properties);
        set => properties[KeyMasterCode] = value;
    }

    public static int GetRank(IReadOnlyDictionary<string, object?> table) => (int)(GetNumber(table, KeyRank) ?? 1);
    public static Party? GetLeader(IReadOnlyDictionary<string, object?> table) => table.GetValueOrDefault(KeyLeader) as Party;
    public static string GetSecret(IReadOnlyDictionary<string, object?> table) => GetText(table, KeySecret);
    public static float GetLatitude(IReadOnlyDictionary<string, object?> table) => (float)(GetNumber(table, KeyLatitude) ?? 0);
    public static float GetLongitude(IReadOnlyDictionary<string, object?> table) => (float)(GetNumber(table, KeyLongitude) ?? 0);
    public static RoomType GetRoomType(IReadOnlyDictionary<string, object?> table) => (RoomType)(GetNumber(table, KeyRoomType) ?? 0);
    public static RoomSizeType GetRoomSizeType(IReadOnlyDictionary<string, object?> table) =>
        (RoomSizeType)(GetNumber(table, KeyRoomSizeType) ?? 1);
    public static string GetMasterCode(IReadOnlyDictionary<string, object?> table) => GetText(table, KeyMasterCode);

    public static Ship GetShip(IReadOnlyDictionary<string, object?> table)
    {
        var ship = new Ship();
        if (table.GetValueOrDefault(KeyShip) is Dictionary<string, object> written)
            ship.Deserialize(written);
        return ship;
    }

    /// <summary>The effects of the host's treasures on the ship.</summary>
    public static TreasureEffects GetTreasureEffects(IReadOnlyDictionary<string, object?> table) =>
        TreasureEffects.Deserialize(table.GetValueOrDefault(KeyShip) as Dictionary<string, object> ?? []);

    /// <summary>Returns an empty chapter if the value is malformed.</summary>
    public static Chapter GetChapter(IReadOnlyDictionary<string, object?> table)
    {
        try
        {
            var chapter = new Chapter();
            if (table.GetValueOrDefault(KeyChapter) is Dictionary<string, object?> written)
                chapter.ParseOfHost(written);
            return chapter;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            return new Chapter();
        }
    }

    public static double GetWillStartTime(IReadOnlyDictionary<string, object?> table, out bool found)
    {
        var time = GetNumber(table, KeyWillStartTime);
        found = time is not null;
        return time ?? 0;
    }

    /// <summary>A copy of the table that is safe to publish.</summary>
    public static Dictionary<string, object?> WithoutSecret(IReadOnlyDictionary<string, object?> table) =>
        table.Where(property => property.Key != KeySecret).ToDictionary();

    public static bool IsPrivateRoom(IReadOnlyDictionary<string, object?> table) => GetRoomType(table) == RoomType.Private;
    public static bool IsCloseRoom(IReadOnlyDictionary<string, object?> table) => GetRoomType(table) == RoomType.Close;

    public void SetShip(Ship ship)
    {
        var written = new Dictionary<string, object>();
        ship.Serialize(written);
        GameData.Instance.TreasurePowers.CalculateEffects().Serialize(written);
        properties[KeyShip] = written;
    }

    public void SetChapter(Chapter chapter) => properties[KeyChapter] = chapter.CreateParameter();

    public override void SetProperties() => NetplayPropertyUtil.SetRoomCustomProperties(properties);
}
