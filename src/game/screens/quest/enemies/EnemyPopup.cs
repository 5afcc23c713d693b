namespace Orvane.EnemyPopups;

/// <summary>The view of a chapter's enemies. A kind that appears at several levels is shown as it first appears.</summary>
public sealed class EnemyPopup : RootObject
{
    private readonly GameObject _icons = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var chapter = ((QuestParameter)parameter!).Chapter!.Form!;
        var enemies = chapter.GetFixedEnemies().Select(spawn => spawn.enemy)
            .Concat(chapter.GetRandomEnemies().Select(spawn => spawn.enemy));
        foreach (var enemy in enemies.DistinctBy(enemy => enemy.Id))
            EnemyIcon.Create(enemy, _icons, EnemyDetailController.OpenOnPress);
        base.WillAppear(parameter, completion);
    }
}
