namespace Orvane;

/// <summary>The tables that the players of a room share: the room's and each player's own. Who writes last wins.</summary>
public static class NetplayPropertyUtil
{
    /// <summary>None outside a room.</summary>
    public static Dictionary<string, object?>? RoomCustomProperties => Netplay.Client.Room?.Properties;

    public static Dictionary<string, object?> PlayerCustomProperties => Netplay.Client.Me.Properties;

    /// <summary>Publishes the table with the new value, unless it already holds it.</summary>
    public static void SetRoomCustomProperty(string key, object? value)
    {
        if (RoomCustomProperties is { } properties && Change(properties, key, value))
            SetRoomCustomProperties(properties);
    }

    public static void SetRoomCustomProperties(Dictionary<string, object?> properties) => Netplay.Client.SetRoomProperties(properties);

    /// <summary>Empties what this player has of the room's table; the others keep theirs.</summary>
    public static void ClearRoomCustomProperties() => RoomCustomProperties?.Clear();

    /// <inheritdoc cref="SetRoomCustomProperty"/>
    public static void SetPlayerCustomProperty(string key, object? value)
    {
        if (Change(PlayerCustomProperties, key, value))
            SetPlayerCustomProperties(PlayerCustomProperties);
    }

    public static void SetPlayerCustomProperties(Dictionary<string, object?> properties) => Netplay.Client.SetPlayerProperties(properties);

    private static bool Change(Dictionary<string, object?> properties, string key, object? value)
    {
        if (properties.TryGetValue(key, out var before) && Equals(before, value))
            return false;
        properties[key] = value;
        return true;
    }
}
