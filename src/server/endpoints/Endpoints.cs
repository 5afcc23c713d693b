namespace Orvane.Server;

/// <summary>
/// Answers to the paths of one subject. A public method with a <see cref="PathAttribute"/> is an endpoint: its parameters are filled
/// from the request's by their names (partyId from "party_id"), what it returns becomes the answer. Throw a <see cref="Refusal"/> to
/// undo the whole batch.
/// </summary>
internal abstract class Endpoints
{
    public required Batch Batch { protected get; init; }

    /// <summary>Who sent the batch.</summary>
    protected Player Player => Batch.Player;

    protected Store Store => Batch.Store;
    protected Records Records => Batch.Options.Records;
    protected Random Random => Batch.Random;

    protected DateTimeOffset Now => Batch.Now;
    protected long Time => Batch.Now.ToUnixTimeSeconds();

    protected bool IsToday(long time) => Batch.IsToday(time);
}

/// <summary>The path that a method answers, without its ending ".mpac".</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class PathAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>Grants things for nothing: answered only to developers.</summary>
    public bool IsForDevelopers { get; init; }
}
