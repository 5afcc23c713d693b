using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>The levels of the running quest. Takes a <see cref="RunningQuestParameter"/>.</summary>
public sealed class RunningAreaSelectController : MenuController
{
    public static string PrefabName => "RunningAreaSelect";

    protected override FooterStatus Tab => FooterStatus.Home;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= RunningQuestParameter.OfFirstWorld();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var world = ((QuestParameter)parameter!).world!;
        GameData.Instance.Parties.Deck.AddCurrentAssetToRequest(Asset.DependencyMode.All);
        GameData.Instance.Parties.AddLeaderToRequest(Asset.DependencyMode.All);
        EventHelper.AddToRequest(world);
        foreach (var extra in world.Areas.OfType<RunningExtraArea>())
        {
            Form.AddToRequest<EnemySpecForm>(extra.LastBossId, Asset.DependencyMode.All);
            extra.AddRewardsToRequest();
        }
        base.OnRequestAssets(parameter, completion);
    }
}
