namespace Orvane.Rooms;

/// <summary>The service's state of one room.</summary>
internal sealed class HostedRoom(string name, string version, CreateRoomRequest request, double start)
{
    private readonly HashSet<string> _listedKeys = [.. request.ListedKeys];

    public string Name { get; } = name;
    public string Version { get; } = version;
    public string Lobby { get; } = request.Lobby;
    public double Start { get; } = start;
    public int MaxPlayers { get; } = request.MaxPlayers;
    public bool RemovesObjectsOfLeavers { get; } = request.RemovesObjectsOfLeavers;
    public Dictionary<string, object?> Properties { get; } = request.Properties;
    public List<RoomPeer> Peers { get; } = [];
    public required RoomPeer Master { get; set; }
    public int LastId { get; set; }
    public bool IsOpen { get; set; } = true;
    public bool IsVisible { get; set; } = request.IsVisible;
    public bool IsFull => MaxPlayers > 0 && Peers.Count >= MaxPlayers;

    /// <inheritdoc cref="LobbyRooms"/>
    public object?[] Listing =>
    [
        Name, Properties.Where(property => _listedKeys.Contains(property.Key)).ToDictionary(), Peers.Count, MaxPlayers, IsOpen,
    ];

    public RoomPeer? Find(int id) => Peers.Find(peer => peer.Id == id);

    /// <summary>A member as the other members see it: id, user id, player code, properties.</summary>
    public object?[] Describe(RoomPeer peer)
    {
        var identity = request.PublishesUserIds ? peer.Identity! : RoomIdentity.Unknown;
        return [peer.Id, identity.UserId, identity.Code, peer.Properties];
    }
}
