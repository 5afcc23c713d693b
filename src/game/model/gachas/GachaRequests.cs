/*
 * Exchanges gacha data with the server: the current offers, a draw, the result of an interrupted
 * draw, and the odds. OfferRefresh passes the offers to GachaBelongings.
 * GachaResultData.SavePending has to run before an ExecuteRequest, because LastDrawRequest relies
 * on the offer saved then to find a result whose reply never arrived. The responses only hold
 * parsed data; code elsewhere applies it to the player.
 */
using Orvane.Belongings;
using Orvane.Nets;
using Offer = Orvane.Gacha;

namespace Orvane.Gachas;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/gachas/find.mpac";
}

public sealed class FindResponse : Response
{
    public Offer[] Gachas { get; private set; } = [];

    /// <summary>
    /// A null under "gachas" gives an empty array, but the key must be present, since the indexer
    /// throws without it.
    /// </summary>
    public override void Parse(Dictionary<string, object?> reply) =>
        Gachas = reply["gachas"] is List<object?> ? reply.ParseList<Offer>("gachas") : [];
}

public sealed class ExecuteRequest(int gachaId, int count) : Request<ExecuteResponse>
{
    public override string Path => "/gachas/execute.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["gacha_id"] = gachaId, ["count"] = count };
}

/// <summary>A response without units or without the gacha leaves all members null.</summary>
public sealed class ExecuteResponse : Response
{
    public int[]? partyIds;

    /// <summary>Extras that the server has put into the present box.</summary>
    public Present[]? presents;

    /// <summary>The offer's state after the draw.</summary>
    public Offer? gacha;

    public override void Parse(Dictionary<string, object?> reply)
    {
        // Both keys are checked before the first assignment, so partyIds and gacha are set
        // together or not at all. A missing key counts as null here.
        if (reply.GetValueOrDefault("party_ids") is not List<object?> { Count: > 0 } || reply.GetValueOrDefault("gacha") is null)
            return;
        partyIds = reply.Ints("party_ids");
        // An empty list becomes null, so a test for null is enough to tell whether there are
        // extras.
        presents = reply["omakes"] is List<object?> { Count: > 0 } ? reply.ParseList<Present>("omakes") : null;
        gacha = new Offer(reply.Map("gacha"));
    }
}

/// <summary>Fetches the result of the draw that followed the given state of an offer, if there was one.</summary>
public sealed class LastDrawRequest(Offer before) : Request<LastDrawResponse>
{
    public override string Path => "/gachas/last_draw.mpac";
    /// <summary>
    /// The count must be the one from before the draw. If 7 was saved, "after" is 7 and asks for
    /// the draw that raised it to 8; a count taken later would miss that draw.
    /// </summary>
    public override Dictionary<string, object> CreateParameters() => new() { ["gacha_id"] = before.Id, ["after"] = before.ChoiceCount };
}

public sealed class LastDrawResponse : Response
{
    /// <summary>Null if there was no such draw.</summary>
    public Offer? gacha;

    /// <summary>
    /// GachaResultData.Restore turns each entry into a GachaResultParty, where WasSold becomes
    /// Selled and IsSurplus becomes IsMaxGradeUp.
    /// </summary>
    public (int PartyId, bool IsNew, bool WasSold, int GradeUpCount, bool IsSurplus)[] Units { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply)
    {
        Units = Array.ConvertAll(reply.Maps("cats"), unit =>
            (unit.Int("party_id"), unit.Flag("is_new"), unit.Flag("was_sold"), unit.Int("grade_up_count"), unit.Flag("is_surplus")));
        // Without units "gacha" isn't read at all. Restore takes the null as the sign to remove
        // the pending record.
        gacha = Units.Length > 0 ? new Offer(reply.Map("gacha")) : null;
    }
}

public sealed class ProbabilityRequest(Offer gacha) : Request<ProbabilityResponse>
{
    public override string Path => "/gachas/probability.mpac";
    public override Dictionary<string, object> CreateParameters() => new() { ["gacha_id"] = gacha.Id };
}

public sealed class ProbabilityResponse : Response
{
    public readonly List<GachaBallDetail> gachaBallDetails = [];
    public readonly List<GachaGroupDetail> gachaGroupDetails = [];

    public override void Parse(Dictionary<string, object?> reply)
    {
        // The lists are filled in place, so parsing again without clearing would append a second
        // set.
        gachaBallDetails.Clear();
        gachaGroupDetails.Clear();
        gachaBallDetails.AddRange(reply.MapsIfAny("gacha_balls").Select(ball => new GachaBallDetail(
            ball.Int("party_id"), ball.Int("group_id"), ball.Flag("limited_period"), ball.Flag("appearance_rate_up"),
            ball.Text("probability"))));
        // Without units the groups stay empty too, even if the reply contains some.
        if (gachaBallDetails.Count == 0)
            return;
        gachaGroupDetails.AddRange(reply.MapsIfAny("gacha_groups").Select(group =>
            new GachaGroupDetail(group.Int("group_id"), group.Text("group_name"), group.Text("probability"))));
    }
}

/// <summary>A unit that can be drawn.</summary>
public sealed record GachaBallDetail(int partyId, int groupId, bool limitedPeriod, bool appearanceRateUp, string probability);

/// <summary>The rate of one rarity.</summary>
public sealed record GachaGroupDetail(int groupId, string groupName, string probability);
