/*
 * Fills in the boss icon, its level, the points gained and the team bonus from the chapter's
 * ChallengeInfo, which must be present.
 */
namespace Orvane.ResultChallengePopups;

public sealed class ResultChallengePopup : RootObject
{
    private readonly Picture _icon = null!;
    private readonly Text _level = null!;
    private readonly Text _point = null!;
    private readonly Text _bonus = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var info = ((BattleParameter)parameter!).Chapter!.ChallengeInfo!;
        var waves = info.PreviousBossIsRare ? info.ChallengeForm!.rareWaves : info.ChallengeForm!.waves;
        // Looks in the last wave for the first enemy of boss rank. Without a wave or such an
        // enemy, SetIcon gets null.
        var enemies = waves.LastOrDefault()?.fixedEnemies.Select(entry => entry.enemy);
        EnemyHelper.SetIcon(_icon, enemies?.FirstOrDefault(enemy => enemy.SpecForm.bossRank == BossRank.Boss));
        _level.Content = $"Lv.{info.LastBossLevel}";
        // A total that went from 300 to 450 shows 150pt.
        _point.Content = $"獲得 : {info.CurrentPoint - info.PreviousPoint}pt";
        _bonus.Content = $"(チーム討伐ptボーナス合計 {PartyHelper.GetBonusValue(info.BonusRate)}％)";
        base.WillAppear(parameter, completion);
    }
}
