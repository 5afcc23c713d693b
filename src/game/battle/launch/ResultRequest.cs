/*
 * Turns the outcome of a won battle into the body of a POST request. CreateParameters reads the
 * reward, chapter and helper when it is called, so the rewards must have been gained by then.
 * Describe and DescribeGrowth shape the items and the parties' growth, and FindChangedChapters
 * gathers the chapter records to send.
 */
using System.Globalization;
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.Battles;

/// <summary>Reports a won battle and its rewards, which the server checks and books.</summary>
public sealed class ResultRequest(BattleReward reward, Chapter chapter, Friend? friend, BattleMode battleMode) : Request
{
    public override string Path => "/battles/result.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters()
    {
        var parameters = new Dictionary<string, object>
        {
            ["exp"] = reward.exp,
            ["normal_coin"] = reward.NormalCoin,
            ["duvere_coin"] = reward.DuvereCoin,
            ["reward_items"] = reward.Items.ToDictionary(
                kind => ((int)kind.Key).ToString(CultureInfo.InvariantCulture), kind => (object)kind.Value.ConvertAll(Describe)),
            ["parties"] = reward.Parties.Select(DescribeGrowth).ToList(),
            ["chapters"] = FindChangedChapters().Select(changed => (object)changed.CreateParameter()).ToList(),
            ["chapter_id"] = chapter.Id,
        };
        // Without a helper the key is left out rather than sent as null.
        if (friend is not null)
            parameters["friend"] = friend.CreateParameter();
        // For a guest this is still the chapter fought in, while the "chapters" list prefers the
        // guest's own record.
        parameters["chapter"] = chapter.CreateParameter();
        parameters["battle_mode"] = (int)battleMode;
        parameters["is_master"] = reward.isMaster;
        return parameters;
    }

    /// <summary>
    /// A party is matched first and cut down to its id. Null and values of other types reach the
    /// last arm and pass unchanged.
    /// </summary>
    private static object? Describe(object? item) => item switch
    {
        Party party => new Dictionary<string, object> { ["party_id"] = party.Id },
        IParameterable parameterable => parameterable.CreateParameter(),
        Treasure treasure => treasure.CreateParameter(),
        SlatePiece piece => piece.CreateParameter(),
        UserItem userItem => userItem.CreateParameter(),
        _ => item,
    };

    /// <summary>
    /// Sends gains, not totals: a party that rose from level 10 to 12 reports 2.
    /// </summary>
    private static object DescribeGrowth(Party party) => new Dictionary<string, object>
    {
        ["party_id"] = party.Id,
        ["level"] = party.Level - party.PreviousLevel,
        ["exp"] = party.Experience - party.PreviousExperience,
    };

    /// <summary>A guest reports its own record, which counts its advent drops. A challenge rolls the bosses of its whole area.</summary>
    private IEnumerable<Chapter> FindChangedChapters()
    {
        var form = chapter.Form!;
        // Only a challenge needs a parent stage; otherwise no siblings are added.
        var siblings = chapter.ChallengeInfo is null ? [] : form.ParentStage!.CalculateBelongingChapters();
        return [.. reward.Chapters, reward.isMaster ? chapter : form.Belonging ?? chapter, .. siblings];
    }
}
