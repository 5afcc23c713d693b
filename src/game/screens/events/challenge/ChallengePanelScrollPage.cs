namespace Orvane.ChallengeQuests;

/// <summary>Pages that are narrower than their view. Extra width lets the first and the last page reach the middle.</summary>
public sealed class ChallengePanelScrollPage : ScrollPage
{
    /// <summary>The view's width minus that of a page. Half of it must be the content's left padding.</summary>
    private readonly float _centerOffset;

    public override void Initialize()
    {
        base.Initialize();
        if (ScrollRect.Axis == Axis.Horizontal && PageSize > 0)
            Content.Width += _centerOffset;
    }
}
