/*
 * Presents the boss of a challenge chapter with its level range before the battle. Its icon opens
 * the enemy's details, and the challenge button leads on to the deck selection with the same
 * parameter.
 */
namespace Orvane.ChallengeQuests;

public sealed class ChallengeDetail : RootObject
{
    private readonly Text _chapterName = null!;
    private readonly Text _bossName = null!;
    private readonly Text _bossLevelRange = null!;
    private readonly GameObject _bossIcon = null!;
    private readonly Picture _largeBossImage = null!;
    private readonly GameObject _rareIcon = null!;

    private QuestParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (QuestParameter)parameter!;
        var challenge = _param.Chapter!.ChallengeInfo!;
        var form = challenge.ChallengeForm!;
        // The boss is the first fixed enemy of the last wave, so the chapter needs at least one
        // wave, and its last wave at least one fixed enemy.
        var boss = challenge.Waves[^1].fixedEnemies[0].enemy!;
        QuestHelper.SetChapterName(_chapterName, _param.Chapter);
        _bossLevelRange.Content = $"Lv.{form.LevelFloor}〜{form.LevelCeil}";
        _largeBossImage.Sprite = challenge.Popup;
        var openDetail = new UIEvent<EnemyIcon> { onPress = OnLongPressEnemyIcon, onLongPress = OnLongPressEnemyIcon };
        // The icon hides its level, as do the details it opens, because this popup gives a range
        // instead of a single level.
        EnemyIcon.Create(boss, _bossIcon, openDetail).HideLevel();
        EnemyHelper.SetDisplayName(_bossName, boss);
        _rareIcon.ActiveSelf = challenge.NextBossIsRare;
        base.WillAppear(parameter, completion);
    }

    private void OnLongPressEnemyIcon(EnemyIcon icon) =>
        PopupController.Create<EnemyDetailController>(new EnemyParameter { selectedEnemy = icon.Enemy, ShowLevel = false });

    private void OnPressChallengeBtn()
    {
        // The parent is not notified, since the next step leaves for another screen.
        ClosePopup(notifyParent: false);
        Frameworks.Controller.Create<QuestDeckSelectController>(_param);
    }
}
