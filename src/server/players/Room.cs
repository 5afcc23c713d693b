namespace Orvane.Server;

/// <summary>A room as registered by its host.</summary>
internal sealed record Room
{
    public required string Name { get; init; }
    public required string Host { get; init; }
    public required IReadOnlyList<string> Guests { get; init; }
    public required string Lobby { get; init; }

    /// <summary>The host's game version. Players of other versions cannot join.</summary>
    public required string Version { get; init; }
    public required int Rank { get; init; }
    public required string LeaderName { get; init; }
    public required int LearderLevel { get; init; }
    public required int LeaderPartyId { get; init; }
    public required int LeaderEvolvedCount { get; init; }

    /// <summary>The number of guest places: 1 or 2.</summary>
    public required int RoomSize { get; init; }

    public bool HasVacancy => Guests.Count < RoomSize;

    public required int ChapterId { get; init; }
    public required int StageId { get; init; }
    public required int Difficulty { get; init; }
    public required DateTimeOffset CreatedAt { get; init; }
}
