using Orvane.Nets;

namespace Orvane;

/// <summary>One room found in the server's room directory.</summary>
public sealed class MultiRoom(Dictionary<string, object?> reply)
{
    /// <summary>The host's user id.</summary>
    public string Host { get; } = reply.Text("host");

    /// <summary>The name by which the room is joined.</summary>
    public string Name { get; } = reply.Text("name");
    public int Rank { get; } = reply.Int("rank");

    /// <summary>The host's player name.</summary>
    public string LeaderrName { get; } = User.CleanName(reply.Text("leader_name"));

    /// <summary>
    /// The host's leading unit; null for one that does not exist. Its level cap is unknown, because the directory does not hold its grade.
    /// </summary>
    public Party? Leader { get; } = Party.FromPeer(
        reply.Int("leader_party_id"), reply.Int("learder_level"), gradeUpCount: int.MaxValue, reply.Int("leader_evolved_count"));

    public RoomSizeType RoomSizeType { get; } = (RoomSizeType)reply.Int("room_size");
    public Chapter Chapter { get; } = new(reply.Int("chapter_id"));
    public int GuestCount { get; } = reply.Int("guest_count");
    public string Lobby { get; } = reply.Text("lobby");
    public DateTime CreatedAt { get; } = reply.Time("created_at");

    public int PlayersCount => GuestCount + 1;
    public int MaxPlayersCount => Extend.GetMaxPlayersCount(RoomSizeType);
}
