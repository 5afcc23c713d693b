/*
 * Loads the player's chapter progress and reports unlocked chapters. FindResponse builds Chapter
 * objects from the reply, which also refills the points that challenge chapters of a world share.
 * AddRequest gathers ids through AddChapter, while DebugAddRequest carries a single id.
 */
using Orvane.Nets;

namespace Orvane.Chapters;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/chapters/find.mpac";
}

public sealed class FindResponse : Response
{
    /// <summary>Excludes chapters whose record no longer exists.</summary>
    public List<Chapter> Chapters { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply)
    {
        // Must run before the chapters are built: parsing a challenge chapter keeps the higher of
        // stored and received points, so a leftover 500 would win over a received 300.
        ChallengeInfo.ClearPoints();
        Chapters =
        [
            .. reply.MapsIfAny("chapters").Where(data => Asset.Load<ChapterForm>(data.Int("chapter_id"))?.Quest is not null)
                .Select(data => new Chapter(data)),
        ];
    }
}

/// <summary>Reports newly unlocked chapters.</summary>
public sealed class AddRequest : Request
{
    private readonly List<object> _ids = [];

    public override string Path => "/chapters/add.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["chapters"] = _ids };

    public void AddChapter(ChapterForm form) => _ids.Add(form.id);
}

/// <summary>Debug only: unlocks a chapter.</summary>
public sealed class DebugAddRequest(int chapterId) : Request
{
    public override string Path => "/chapters/debug_add.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["chapter_id"] = chapterId };
}
