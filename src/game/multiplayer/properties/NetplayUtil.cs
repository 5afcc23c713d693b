using Orvane.Rooms;

namespace Orvane;

/// <summary>Queries about the players in the room.</summary>
public static class NetplayUtil
{
    /// <summary>The players in id order, which is the same on every client.</summary>
    public static RoomPlayer[] SortedNetplayPlayerList => [.. Players.OrderBy(player => player.Id)];

    /// <summary>The local player's index in that order; -1 outside a room.</summary>
    public static int PlayerIndex => Array.IndexOf(SortedNetplayPlayerList, Netplay.Client.Me);

    private static IEnumerable<RoomPlayer> Players => Netplay.Client.Room?.Players ?? [];

    public static bool FindPlayerID(int id) => Netplay.Client.FindPlayer(id) is not null;

    public static RoomPlayer? FindMasterClient() => Netplay.Client.Room?.Master;

    /// <summary>
    /// Whether the player is the one named by the room's master code. Compares the code that the service verified, because any player
    /// could copy the host's code into its own properties.
    /// </summary>
    public static bool IsDesignatedHost(RoomPlayer player) =>
        Netplay.Client.Room is { } room && player.Identity.Code is { Length: > 0 } code
        && code == RoomProperty.GetMasterCode(room.Properties);

    /// <summary>Six hexadecimal digits.</summary>
    public static string GenerateShortId() => Guid.NewGuid().ToString("N")[..6];
}
