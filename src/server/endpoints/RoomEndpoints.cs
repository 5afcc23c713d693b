using System.Collections.Immutable;

namespace Orvane.Server;

/// <summary>The room directory, in which players search for rooms. The rooms themselves live in the room service.</summary>
internal sealed class RoomEndpoints : Endpoints
{
    private const int MaxRooms = 100;
    private const int MaxGuests = 2;

    private ImmutableDictionary<string, Room> Rooms
    {
        get => Batch.RoomDirectory;
        set => Batch.RoomDirectory = value;
    }

    [Path("/battles/check_multi")]
    public object Check() => new { enabled = Batch.Options.HasRooms, maxRoomCnt = MaxRooms };

    [Path("/battles/find_room")]
    public object Find(bool[] difficulties, bool[] roomSizeTypes, int? stageId = null)
    {
        RemoveEndedRooms();
        return new
        {
            rooms =
                from room in Rooms.Values
                where room.HasVacancy
                    && room.Version == Batch.ClientVersion
                    && (stageId is null || room.StageId == stageId)
                    && difficulties.ElementAtOrDefault(room.Difficulty)
                    && roomSizeTypes.ElementAtOrDefault(room.RoomSize)
                orderby room.CreatedAt, room.Name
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
        string name, int rank, int learderLevel, int leaderPartyId, int leaderEvolvedCount,
        int roomSize, int chapterId, int stageId, int difficulty, string host, List<string> guests, string lobby)
    {
        Refusal.Unless(roomSize is > 0 and <= MaxGuests && guests.Count <= roomSize);
        // Everybody who searches for rooms sees the host's leading cat, rank and stage.
        Records.Require(nameof(PartyForm), leaderPartyId);
        Records.Require(nameof(RankForm), rank);
        Records.Require(nameof(ChapterForm), chapterId);
        var leader = new Unit { PartyId = leaderPartyId, EvolvedCount = leaderEvolvedCount, GradeUpCount = Unit.MaxGradeUps };
        var stages = Records.Find<PartyForm>(leaderPartyId)?.Stages.Length ?? int.MaxValue;
        Refusal.Unless(leaderEvolvedCount >= 0 && leaderEvolvedCount < stages);
        Refusal.Unless(learderLevel > 0 && learderLevel <= Records.MaxLevelOf(leader));
        RemoveEndedRooms();
        // A host has one room at a time, so a new registration replaces the previous one.
        Rooms = Rooms.RemoveRange(Rooms.Values.Where(room => room.Host == host).Select(room => room.Name));
        if (host != Player.User.Id || Rooms.ContainsKey(name) || Rooms.Count >= MaxRooms)
            throw new Refusal(Refusal.NotAllowed);
        Rooms = Rooms.Add(name, new Room
        {
            Name = name,
            Rank = rank,
            LeaderName = Player.User.Name,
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
            Version = Batch.ClientVersion,
            CreatedAt = Now,
        });
    }

    /// <param name="onlyVacancy">Set by a player who failed to join. The entry goes only if the room has really ended.</param>
    [Path("/battles/unregist_room")]
    public void Close(string name, bool onlyVacancy)
    {
        if (Rooms.TryGetValue(name, out var room) && (onlyVacancy ? !Batch.RoomService.HasRoom(name) : room.Host == Player.User.Id))
            Rooms = Rooms.Remove(name);
    }

    [Path("/battles/join_room")]
    public void Join(string name)
    {
        if (Rooms.TryGetValue(name, out var room) && !IsMember(room) && Batch.RoomService.HasMember(name, Player.User.Id))
            Rooms = Rooms.SetItem(name, room with { Guests = [.. room.Guests, Player.User.Id] });
    }

    [Path("/battles/leave_room")]
    public void Leave(string name, string guest)
    {
        if (Rooms.TryGetValue(name, out var room) && IsMember(room))
            Rooms = Rooms.SetItem(name, room with { Guests = [.. room.Guests.Where(other => other != guest)] });
    }

    private bool IsMember(Room room) => room.Host == Player.User.Id || room.Guests.Contains(Player.User.Id);

    /// <summary>
    /// Forgets the rooms whose hosts have left without unregistering them, for example in a crash, and those that guests have registered.
    /// </summary>
    private void RemoveEndedRooms() =>
        Rooms = Rooms.RemoveRange(Rooms.Values.Where(room => !Batch.RoomService.HasMaster(room.Name, room.Host)).Select(room => room.Name));
}
