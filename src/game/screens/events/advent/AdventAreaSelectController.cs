/*
 * Gives the screen the first chapter's parameter when it gets none or one of another type. It then
 * requests the assets of the chapter's enemies, the world and the area, all of which come from
 * that parameter.
 */
namespace Orvane;

/// <summary>The screen of a limited-time boss. Takes an <see cref="AdventQuestParameter"/> whose chapter is set.</summary>
public sealed class AdventAreaSelectController : MenuController
{
    public static string PrefabName => "AdventAreaSelect";

    protected override FooterStatus Tab => FooterStatus.Home;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter = parameter as AdventQuestParameter ?? AdventQuestParameter.OfFirstChapter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var quest = (AdventQuestParameter)parameter!;
        // The type filter limits the request to the enemy forms among the chapter's dependencies.
        Asset.AddToRequest(Asset.GetDependencies<ChapterForm>(quest.Chapter!.Id, [typeof(EnemySpecForm)]), Asset.DependencyMode.All);
        EventHelper.AddToRequest(quest.world!);
        quest.AdventArea!.AddToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
