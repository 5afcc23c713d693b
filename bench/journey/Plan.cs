namespace Orvane.Bench;

/// <summary>How a journey is played.</summary>
/// <param name="LastDay">The day on which to stop, or null to stop at the ending.</param>
/// <param name="IsUnaided">Whether the player does without capsules and helpers, which the balance must not rely on.</param>
/// <param name="IsBeginner">Whether the player launches slowly, aims badly, and uses neither skills nor the bomb.</param>
internal sealed record Plan(int Seed, int? LastDay, bool IsUnaided, bool IsBeginner);
