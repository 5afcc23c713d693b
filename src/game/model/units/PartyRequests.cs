/*
 * Describes the server calls that fetch the player's units and report what was done to them. A
 * request supplies its path and, where it reports a change, the Post method and a dictionary whose
 * keys are the parameter names sent. Creating one sends nothing: PartyBelongings, for example,
 * queues a ChangeCoinRequest with Net.AddRequest and then calls Net.Request. The requests do not
 * touch the local units or balances, so the caller has to update those itself.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.Parties;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/parties/find.mpac";
}

public sealed class FindResponse : Response
{
    /// <summary>Every unit that the player ever had.</summary>
    public Party[] Parties { get; private set; } = [];

    /// <summary>
    /// Until this has run, Parties is an empty array rather than null.
    /// </summary>
    public override void Parse(Dictionary<string, object?> reply) => Parties = reply.ParseList<Party>("parties");
}

/// <param name="level">How many levels were gained.</param>
public sealed class PowerUpRequest(int partyId, int cost, int level) : Request
{
    public override string Path => "/parties/power_up.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["party_id"] = partyId, ["cost"] = cost, ["level"] = level };
}

/// <summary>Reports an evolution. The cost is captured when the request is created.</summary>
public sealed class EvolveRequest : Request
{
    /// <summary>
    /// Filled once in the constructor, so evolving the party afterwards does not alter what is
    /// reported.
    /// </summary>
    private readonly Dictionary<string, object> _parameters;

    /// <summary>
    /// Items and counts are paired by index, and Zip stops at the shorter list: two items with the
    /// counts 3, 5 and 1 send two entries. A paired item must not be null, because its id is read
    /// here. ToList builds the entries at once instead of leaving a lazy query in the parameters.
    /// </summary>
    public EvolveRequest(Party party) => _parameters = new()
    {
        ["party_id"] = party.Id,
        ["cost"] = party.EvolveCost,
        ["items"] = party.SpecForm.EvolutiveItems
            .Zip(party.SpecForm.requiredCountsOfEvolutiveItem,
                (item, count) => (object)new Dictionary<string, object> { ["id"] = item!.id, ["cnt"] = count })
            .ToList(),
    };

    public override string Path => "/parties/evolve.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => _parameters;
}

public sealed class LimitOverRequest(int partyId, int itemId) : Request
{
    public override string Path => "/parties/limit_over.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["party_id"] = partyId, ["consume_item_id"] = itemId };
}

public sealed class ProtectRequest(int partyId, bool isProtect) : Request
{
    public override string Path => "/parties/protect.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["party_id"] = partyId, ["is_protect"] = isProtect };
}

/// <summary>
/// The amounts come from the caller and should match what PartyBelongings.Sell pays locally.
/// </summary>
public sealed class SellRequest(int partyId, int coin, int medal) : Request
{
    public override string Path => "/parties/sell.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["party_id"] = partyId, ["coin"] = coin, ["medal"] = medal };
}

/// <summary>Reports coins that the player got in place of a unit.</summary>
public sealed class ChangeCoinRequest(int coin) : Request
{
    public override string Path => "/parties/change_coin.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["coin"] = coin };
}

/// <summary>Debug only: gives the player a unit.</summary>
public sealed class DebugAddRequest(int partyId, string addTime) : Request
{
    public override string Path => "/parties/debug_add.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["party_id"] = partyId, ["add_time"] = addTime };
}
