using System.Numerics;
using Orvane.Stages;

namespace Orvane.RunningAreaSelects;

/// <summary>A stretch of the track with the panels of up to five levels.</summary>
public sealed class RunningAreaPage : Component
{
    public const int PanelCount = 5;

    private static readonly Vector3 LeaderOffset = new(225, -56, 0);

    private readonly Picture _backGround = null!;
    private readonly GameObject[] _panels = null!;
    /// <summary>The place of a panel that has the page to itself.</summary>
    private readonly GameObject _center = null!;
    private readonly GameObject _leaderRoot = null!;

    /// <param name="current">The level beside which the leader stands, if it is on this page.</param>
    public void Set(RunningArea[] areas, RunningArea? current, UIEvent<RunningChapterPanel> uiEvent)
    {
        _backGround.Sprite = areas[0].AreaSelectBg;
        foreach (var (index, area) in areas.Index())
        {
            var slot = areas.Length == 1 ? _center : _panels[index];
            RunningChapterPanel.Create(area, slot, uiEvent);
            if (area == current && slot != _center)
                SetLeader(slot.LocalPosition);
        }
    }

    private void SetLeader(Vector3 panel)
    {
        _leaderRoot.LocalPosition = panel + LeaderOffset with { X = -Math.Sign(panel.X) * LeaderOffset.X };
        PartyHelper.CreateFlipbook(_leaderRoot, GameData.Instance.Parties.Leader, animate: cat => cat.Play("idle", loop: true, times: 1));
    }
}
