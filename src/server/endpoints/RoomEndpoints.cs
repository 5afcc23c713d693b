namespace Orvane.Server;

/// <summary>The list of rooms in which players wait for others.</summary>
internal sealed class RoomEndpoints : Endpoints
{
    private const int MaxRooms = 100;
    private static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(30);

    private Dictionary<string, Room> Rooms => Batch.Transient.Rooms;

    [Path("/battles/check_multi")]
    public object Check() => new { enabled = Batch.Options.HasRooms, maxRoomCnt = MaxRooms };

    [Path("/battles/find_room")]
    public object Find(bool[] difficulties, bool[] roomSizeTypes, int? stageId = null)
    {
        foreach (var old in Rooms.Values.Where(room => Now - room.CreatedAt > Lifetime).ToList())
            Rooms.Remove(old.Name);
        return new
        {
            rooms =
                from room in Rooms.Values
                where room.HasVacancy
                    && (stageId is null || room.StageId == stageId)
                    && difficulties.ElementAtOrDefault(room.Difficulty)
                    && roomSizeTypes.ElementAtOrDefault(room.RoomSize)
                select new
                {
                    host = room.Host,
                    name = room.Name,
                    rank = room.Rank,
                    leaderName = room.LeaderName,
                    leaderPartyId = room.LeaderPartyId,
                    learderLevel = room.LearderLevel,
                    leaderEvolvedCount = room.LeaderEvolvedCount,
                    roomSize = room.RoomSize,
                    chapterId = room.ChapterId,
                    guestCount = room.Guests.Count,
                    lobby = room.Lobby,
                    createdAt = room.CreatedAt.ToUnixTimeSeconds(),
                },
        };
    }

    [Path("/battles/regist_room")]
    public void Open(
        string name, int rank, string leaderName, int learderLevel, int leaderPartyId, int leaderEvolvedCount,
        int roomSize, int chapterId, int stageId, int difficulty, string host, List<string> guests, string lobby)
    {
        if (host != Player.User.Id || Rooms.TryGetValue(name, out var other) && other.Host != host || Rooms.Count >= MaxRooms)
            throw new Refusal(Refusal.NotAllowed);
        Rooms[name] = new Room
        {
            Name = name,
            Rank = rank,
            LeaderName = leaderName,
            LearderLevel = learderLevel,
            LeaderPartyId = leaderPartyId,
            LeaderEvolvedCount = leaderEvolvedCount,
            RoomSize = roomSize,
            ChapterId = chapterId,
            StageId = stageId,
            Difficulty = difficulty,
            Host = host,
            Guests = guests,
            Lobby = lobby,
            CreatedAt = Now,
        };
    }

    /// <param name="onlyVacancy">Set by a player who could not find the room although it is listed as vacant. Removes any host's
    /// room.</param>
    [Path("/battles/unregist_room")]
    public void Close(string name, bool onlyVacancy)
    {
        if (Rooms.TryGetValue(name, out var room) && (onlyVacancy ? room.HasVacancy : room.Host == Player.User.Id))
            Rooms.Remove(name);
    }

    [Path("/battles/join_room")]
    public void Join(string name)
    {
        if (Rooms.TryGetValue(name, out var room) && !room.Guests.Contains(Player.User.Id))
            room.Guests.Add(Player.User.Id);
    }

    [Path("/battles/leave_room")]
    public void Leave(string name, string guest)
    {
        if (Rooms.TryGetValue(name, out var room))
            room.Guests.Remove(guest);
    }
}
