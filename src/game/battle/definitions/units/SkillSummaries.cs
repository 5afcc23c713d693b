using Orvane.Assets;

namespace Orvane;

/// <summary>
/// What each skill does in one short line, to be read during its cut-in. Not a field of the skill, because a guest's older program also
/// reads the records of this one's server.
/// </summary>
public sealed class SkillSummaries : DataAsset
{
    private readonly SkillSummary[] _summaries = [];

    public static string Find(int skill) =>
        Array.Find(Asset.Load<SkillSummaries>("SkillSummaries.asset")!._summaries, summary => summary.skill == skill)?.text ?? "";
}

public sealed class SkillSummary
{
    public readonly int skill;
    public readonly string text = "";
}
