using Orvane.Nets;

namespace Orvane.Battles;

/// <summary>Searches the room directory for rooms with a free seat.</summary>
public sealed class FindRoomRequest : Request<FindRoomResponse>
{
    private readonly Dictionary<string, object> _parameters;

    /// <param name="filter">Null finds every room. Later changes to the filter do not affect the request.</param>
    public FindRoomRequest(RoomFilterParameter? filter = null)
    {
        filter ??= new RoomFilterParameter();
        _parameters = new()
        {
            ["difficulties"] = filter.validDifficulties.Cast<object>().ToList(),
            ["room_size_types"] = filter.validRoomSizeTypes.Cast<object>().ToList(),
        };
        if (filter.world is { } world)
            _parameters["stage_id"] = world.id;
    }

    public override string Path => "/battles/find_room.mpac";

    public override Dictionary<string, object> CreateParameters() => _parameters;
}

public sealed class FindRoomResponse : Response
{
    public MultiRoom[] Rooms { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Rooms = [.. reply.Maps("rooms").Select(room => new MultiRoom(room))];
}
