using System.Text.Json;
using System.Text.Json.Serialization;
using Orvane.Stories;

namespace Orvane.Packing;

/// <summary>The names that scripts may use, and the position at which each actor stands at the current point of a script.</summary>
internal sealed class StoryCast(Source source)
{
    private const int PositionCount = 6;

    private static readonly JsonSerializerOptions Reading =
        new(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };

    private readonly Dictionary<string, Role> _roles =
        RecordList.Read(source).Select(role => role.Deserialize<Role>(Reading)!).ToDictionary(role => role.Name);

    private readonly Dictionary<int, Role> _onStage = [];

    public Role this[string name] => _roles.GetValueOrDefault(name) ?? throw new FormatException($"\"{name}\" is not in {source.Path}.");

    /// <summary>Resolves "name", an actor on the stage, or "name@2", which brings the actor to that position.</summary>
    public (Role Role, int Position) Resolve(string word, bool replaces = false)
    {
        var parts = word.Split('@');
        var role = this[parts[0]];
        if (role.Unit is null)
            throw new FormatException($"{role.Name} is not an actor.");
        if (parts.Length == 1)
            return (role, PositionOf(role) ?? throw new FormatException($"{word} is not on the stage. Write {word}@position."));
        if (!int.TryParse(parts[1], out var position) || position is < 1 or > PositionCount)
            throw new FormatException($"A position is a number from 1 to {PositionCount}.");
        if (PositionOf(role) is not null)
            throw new FormatException($"{role.Name} is on the stage already.");
        if (!replaces && _onStage.TryGetValue(position, out var other))
            throw new FormatException($"{other.Name} stands at position {position}.");
        _onStage[position] = role;
        return (role, position);
    }

    public int? PositionOf(Role role) => _onStage.Where(place => place.Value == role).Select(place => (int?)place.Key).FirstOrDefault();

    public void Remove(int position) => _onStage.Remove(position);

    public void Clear() => _onStage.Clear();

    /// <param name="Name">As written in scripts and shown on the name plate.</param>
    /// <param name="Unit">The kind of an actor's record; null for a prop or a voice without a body.</param>
    /// <param name="Id">The record of the actor or prop.</param>
    /// <param name="Window">The window of all its lines, or null to choose by text and position.</param>
    /// <param name="Pace">A factor on the record's speed, which is tuned for battles.</param>
    internal sealed record Role(string Name, StoryUnitType? Unit = null, int Id = 0, WindowType? Window = null, double Pace = 1);
}
