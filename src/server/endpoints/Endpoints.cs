using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>
/// Base class for a group of endpoints. Each public method with a <see cref="PathAttribute"/> is an endpoint: its parameters are
/// bound by name (partyId from "party_id") and its return value is the response. Throw a <see cref="Refusal"/> to roll back the
/// whole batch.
/// </summary>
internal abstract class Endpoints
{
    private const int MaxPresentCoins = 100_000;
    private const int MaxPresentItems = 999;

    public required Batch Batch { protected get; init; }

    /// <summary>The player who sent the batch.</summary>
    protected Player Player => Batch.Player;

    protected Store Store => Batch.Store;
    protected Records Records => Batch.Options.Records;
    protected Random Random => Batch.Random;

    protected DateTimeOffset Now => Batch.Now;
    protected long Time => Batch.Now.ToUnixTimeSeconds();

    protected bool IsToday(long time) => Batch.IsToday(time);

    /// <summary>The window of a calendar rule that is running now for this player, or else the next one.</summary>
    protected Period PeriodOf(Recurrence when) => PeriodOf(when, Now);

    protected Period PeriodOf(Recurrence when, DateTimeOffset at) =>
        Period.Of(when, at, DateTimeOffset.FromUnixTimeSeconds(Player.User.CreatedAt), Batch.Options.Clock.LocalTimeZone);

    /// <summary>Checks a present that the client names and adds it to the present box, unless it is the stored login present.</summary>
    protected Present AddClientPresent(ResourceType type, int id, int amount, string description)
    {
        Records.Require(type, id);
        var max = type is ResourceType.NormalCoin or ResourceType.DuvereCoin ? MaxPresentCoins : MaxPresentItems;
        Refusal.Unless(amount >= 1 && amount <= max && description is not null);
        if (Player.Presents.Find(present => present.PresentId == Player.UnclaimedPresentId) is { } stored
            && (stored.FormTypeId, stored.FormId, stored.Amount, stored.Description) == (type, id, amount, description))
        {
            Player.UnclaimedPresentId = null;
            return stored;
        }
        return Player.AddPresent(type, id, amount, description, Now);
    }
}

/// <summary>The path that a method handles, without the ".mpac" extension.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class PathAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>Marks a debug endpoint, which is available only in developer mode.</summary>
    public bool IsForDevelopers { get; init; }
}
