using System.Numerics;
using Orvane.Stages;

namespace Orvane.AreaSelects;

/// <summary>The map of one area: a panel for each unlocked chapter, a lock for each other one, and the leader at the newest.</summary>
public sealed class AreaPage : Component
{
    /// <summary>Below this, the footer's badge would cover a mark's stars.</summary>
    private const float LowestMark = -368;

    private static readonly Vector3 LeaderAdjustmentDeltaPosition = new(0, 26, 0);

    private readonly Picture _backGround = null!;
    private readonly GameObject _panelRoot = null!;
    private readonly Template _lockedMark = null!;
    private readonly GameObject _leader = null!;
    private readonly GameObject _leaderRoot = null!;

    private readonly List<ChapterPanel> _panels = [];
    private UIEvent<ChapterPanel> _event = UIEvent<ChapterPanel>.Null;

    public Area Form { get; private set; } = null!;

    /// <summary>From the first chapter to the newest.</summary>
    public IReadOnlyList<ChapterPanel> Panels => _panels;

    /// <summary>The difficulty only matters in an area that is made of stages.</summary>
    public void Set(Area area, Difficulty difficulty, UIEvent<ChapterPanel> uiEvent)
    {
        (Form, _event) = (area, uiEvent);
        _backGround.Sprite = area.AreaSelectBg ?? area.BattleBgs.FirstOrDefault();
        Refresh(difficulty);
        if (area is NormalArea && area.CalculateBelongingQuestChildren() is [.., var newest] && !newest.IsComplete())
            SetLeader();
    }

    public void Refresh(Difficulty difficulty)
    {
        var forms = Form is NormalArea ? ChooseDifficulty(difficulty) : Form.Chapters;
        _panelRoot.DestroyChildren();
        _panels.Clear();

        // Earlier chapters are lower on the map, so they are drawn last.
        for (var index = forms.Length - 1; index >= 0; index--)
            SetMap(forms[index], index);
    }

    private void SetMap(ChapterForm form, int index)
    {
        var panel = form.Belonging is { } chapter ? ChapterPanel.Create(chapter, _panelRoot, _event) : null;
        AdjustMapSprites(panel?.Object ?? _lockedMark.Instantiate(_panelRoot), form, index);
        if (panel is not null)
            _panels.Insert(0, panel);
    }

    /// <summary>Moves a mark to its chapter's position. Chapters without one are stacked.</summary>
    private static void AdjustMapSprites(GameObject mark, ChapterForm chapter, int index) =>
        mark.LocalPosition = chapter.Position == Vector3.Zero
            ? new Vector3(58, 100 * index - 232, 0)
            : chapter.Position with { Y = Math.Max(chapter.Position.Y, LowestMark) };

    private ChapterForm[] ChooseDifficulty(Difficulty difficulty) =>
        [.. Form.Stages.SelectMany(stage => stage.Chapters).Where(chapter => chapter.Difficulty == difficulty)];

    private void SetLeader()
    {
        if (_panels is not [.., var newest])
            return;
        _leader.ActiveSelf = true;
        _leader.LocalPosition = newest.Object.LocalPosition + LeaderAdjustmentDeltaPosition;
        PartyHelper.CreateFlipbook(_leaderRoot, GameData.Instance.Parties.Leader, animate: cat => cat.Play("idle", loop: true, times: 1));
    }
}
