namespace Orvane;

/// <summary>Access to the shared property tables of the room and of the local player.</summary>
public static class NetplayPropertyUtil
{
    /// <summary>Null outside a room.</summary>
    public static Dictionary<string, object?>? RoomCustomProperties => Netplay.Client.Room?.Properties;

    public static Dictionary<string, object?> PlayerCustomProperties => Netplay.Client.Me.Properties;

    /// <summary>Publishes the table with the new value, unless it already holds it.</summary>
    public static void SetRoomCustomProperty(string key, object? value)
    {
        if (Netplay.Client.IsMaster && RoomCustomProperties is { } properties && Change(properties, key, value))
            SetRoomCustomProperties(properties);
    }

    /// <summary>Publishes the table without its password. Only the master can write the room's properties.</summary>
    public static void SetRoomCustomProperties(Dictionary<string, object?> properties) =>
        Netplay.Client.SetRoomProperties(RoomProperty.WithoutSecret(properties));

    /// <summary>Clears the local copy of the room's table only.</summary>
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
