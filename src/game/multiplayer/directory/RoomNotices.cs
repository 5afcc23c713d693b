using Orvane.Nets;

namespace Orvane.Battles;

/// <summary>Lists the player's room in the room directory.</summary>
/// <param name="guests">User ids of the guests who are already in the room.</param>
public sealed class RegistRoomRequest(string lobby, string name, RoomProperty room, IEnumerable<string>? guests = null) : Request
{
    public override string Path => "/battles/regist_room.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters()
    {
        var (leader, chapter) = (room.Leader!, room.Chapter.Form!);
        return new()
        {
            ["name"] = name,
            ["rank"] = room.Rank,
            ["leader_name"] = room.Name,
            ["learder_level"] = leader.Level,
            ["leader_party_id"] = leader.Id,
            ["leader_evolved_count"] = leader.evolvedCount,
            ["room_size"] = (int)room.RoomSizeType,
            ["chapter_id"] = chapter.id,
            ["stage_id"] = chapter.ParentStage?.FindRoot().id ?? 0,
            ["difficulty"] = (int)chapter.Difficulty,
            ["host"] = room.Id,
            ["guests"] = new List<object>(guests ?? []),
            ["lobby"] = lobby,
        };
    }
}

/// <summary>Removes a room from the room directory.</summary>
/// <param name="onlyVacancy">True after a failed join: the server then removes the entry only if the room no longer exists.</param>
public sealed class UnregistRoomRequest(string name, bool onlyVacancy) : Request
{
    public override string Path => "/battles/unregist_room.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters() => new() { ["name"] = name, ["only_vacancy"] = onlyVacancy };
}

/// <summary>Tells the room directory that the player has joined a room.</summary>
public sealed class JoinRoomRequest(string name) : Request
{
    public override string Path => "/battles/join_room.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters() => new() { ["name"] = name };
}

/// <summary>Tells the room directory that another player has left the room.</summary>
/// <param name="guest">That player's user id.</param>
public sealed class LeaveRoomRequest(string name, string guest) : Request
{
    public override string Path => "/battles/leave_room.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters() => new() { ["name"] = name, ["guest"] = guest };
}
