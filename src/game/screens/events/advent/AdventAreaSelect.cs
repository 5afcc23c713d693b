/*
 * Fills the screen from the quest parameter's area and that area's last boss, then refreshes the
 * remaining time once a second. WillAppear sets up the panel and the first countdown text, and
 * Appear starts the coroutine that repeats SetCountDown. Once the end has passed, SetCountDown
 * disables both the button and the chapter panel, whose press opens the chapter's details.
 */
using System.Numerics;
using Orvane.AreaSelects;

namespace Orvane.AdventAreaSelects;

/// <summary>Shows the boss and counts down to its departure, after which the battle cannot be started.</summary>
public sealed class AdventAreaSelect : RootObject
{
    private const float LargeBossScale = 1;
    private const float SmallBossScale = 1.8f;

    private readonly GameObject _enemyRoot = null!;
    private readonly GameObject _chapterPanelRoot = null!;
    private readonly Button _button = null!;
    private readonly Text _countDownText = null!;
    private readonly Picture _title = null!;
    private readonly Text _titleText = null!;
    private readonly Text _bossName = null!;
    private readonly Text _description = null!;

    private AdventQuestParameter _param = null!;
    private AdventSchedule? _adventSchedule;
    private ChapterPanel _panel = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (AdventQuestParameter)parameter!;
        var area = _param.AdventArea!;
        var boss = area.LastBoss!;
        EnemyHelper.CreateFlipbook(_enemyRoot, boss);
        // The comparison relies on SizeType's values rising with size: Large and above keep a
        // scale of 1, while smaller bosses are enlarged 1.8 times.
        _enemyRoot.LocalScale = new Vector3(boss.sizeType >= SizeType.Large ? LargeBossScale : SmallBossScale);
        _adventSchedule = AdventScheduleHelper.Find(area.Quest!.id);
        _title.Sprite = area.Title.Asset;
        _titleText.Content = area.displayName;
        _bossName.Content = boss.displayName;
        _description.Content = area.Description;
        // The panel has to exist before SetCountDown runs, which reaches into its button if the
        // event has already ended.
        SetChapterPanel();
        SetCountDown();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        Start(CountDown());
    }

    private void SetChapterPanel() =>
        _panel = ChapterPanel.Create(_param.Chapter!, _chapterPanelRoot, new UIEvent<ChapterPanel> { onPress = _ => OnPressStartBtn() });

    private IEnumerator<Wait> CountDown()
    {
        // One wait object serves every round. The loop waits before it updates, because WillAppear
        // has already set the first text.
        var pause = Wait.Seconds(1);
        while (true)
        {
            yield return pause;
            SetCountDown();
        }
    }

    private void SetCountDown()
    {
        // Without a schedule the end is the earliest possible date, so the event counts as over
        // and the buttons are disabled at once.
        var end = _adventSchedule?.EndedTime ?? DateTime.MinValue;
        _countDownText.Content = $"逃亡まであと {UIHelper.CountDown(end)}";
        if (end <= ServerTime.Now)
            _button.IsInteractable = _panel.Button.IsInteractable = false;
    }

    private void OnPressStartBtn() => PopupController.Create<ChapterDetailController>(_param);

    private void OnPressRewardBtn() => PopupController.Create<AdventRewardPopupController>(_param);

    private void OnPressRuleBtn() => EventHelper.ShowRules(_param.AdventWorld!.RuleSprites);
}
