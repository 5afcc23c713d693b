namespace Orvane;

/// <summary>The entrance of the running quest. Takes a <see cref="RunningQuestParameter"/>.</summary>
public sealed class RunningQuestController : MenuController
{
    public static string PrefabName => "RunningQuest";

    protected override FooterStatus Tab => FooterStatus.Home;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= RunningQuestParameter.OfFirstWorld();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        EventHelper.AddToRequest(((QuestParameter)parameter!).world!);
        GameData.Instance.Parties.AddLeaderToRequest(Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }
}
