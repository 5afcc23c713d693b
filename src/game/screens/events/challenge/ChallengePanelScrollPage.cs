namespace Orvane.ChallengeQuests;

/// <summary>Pages that are narrower than their view. Extra width lets the first and the last page reach the middle.</summary>
public sealed class ChallengePanelScrollPage : ScrollPage
{
    /// <summary>The view's width minus that of a page. Half of it must be the content's left padding.</summary>
    private readonly float _centerOffset;

    /// <summary>How far the view has moved from the first page (0) to the last (1).</summary>
    public float PageRate => ScrollDistance == 0 ? 0 : OffsetFrom(0) / ScrollDistance;

    /// <summary>Whether the view has been dragged beyond the first or the last page along an axis.</summary>
    public bool IsNearEnd(bool isHorizontal) =>
        isHorizontal == (ScrollRect.Axis == Axis.Horizontal) && (OffsetFrom(0) < 0 || OffsetFrom(PageSize - 1) > 0);

    public override void Initialize()
    {
        base.Initialize();
        if (ScrollRect.Axis == Axis.Horizontal && PageSize > 0)
            Content.Width += _centerOffset;
    }
}
