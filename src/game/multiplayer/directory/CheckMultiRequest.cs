using Orvane.Nets;

namespace Orvane.Battles;

/// <summary>Asks whether multiplayer is enabled and how many rooms may exist.</summary>
public sealed class CheckMultiRequest : Request<CheckMultiResponse>
{
    public override string Path => "/battles/check_multi.mpac";
}

public sealed class CheckMultiResponse : Response
{
    public bool IsEnabled { get; private set; }
    public int MaxRoomCount { get; private set; }

    public override void Parse(Dictionary<string, object?> reply) =>
        (IsEnabled, MaxRoomCount) = (reply.Flag("enabled"), reply.Int("max_room_cnt"));
}
