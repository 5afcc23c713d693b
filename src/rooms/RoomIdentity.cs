namespace Orvane.Rooms;

/// <summary>A player's user id and player code, as the service took them from the signed-in account.</summary>
public sealed record RoomIdentity(string UserId, string Code)
{
    /// <summary>Used offline, and in rooms that do not publish identities.</summary>
    public static readonly RoomIdentity Unknown = new("", "");
}
