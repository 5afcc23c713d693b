using Orvane.Assets;

namespace Orvane;

/// <summary>The map of a normal, key, weekly or world-event quest. Takes a <see cref="QuestParameter"/>.</summary>
public sealed class AreaSelectController : MenuController
{
    public static string PrefabName => "AreaSelect";

    protected override FooterStatus Tab => FooterStatus.Home;

    /// <summary>
    /// Opens the map, or home if the player has not reached the world, such as after helping in another player's room. If the world's
    /// first story is unread, it plays first and the callbacks are dropped.
    /// </summary>
    public static void Create(ControllerParameter? parameter, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        var world = (parameter as QuestParameter)?.world;
        if (world?.CalculateBelongingAreas().Count == 0)
            Create<HomeController>(completed: completed, failed: failed);
        else if (!StoryController.TryPlayFirstStory(world, () => Create(parameter)))
            Create<AreaSelectController>(parameter, completed, failed);
    }

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new KeyQuestParameter { Area = GameData.Instance.Chapters.Find(QuestType.Key)[0].Form!.Area };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var world = ((QuestParameter)parameter!).world!;
        GameData.Instance.Parties.Deck.AddCurrentAssetToRequest(Asset.DependencyMode.All);
        GameData.Instance.Parties.AddLeaderToRequest(Asset.DependencyMode.All);
        Form.AddToRequest<StageForm>(world.Areas.Select(area => area.id).Prepend(world.id), Asset.DependencyMode.WithChild);
        CheckMissingSlate(() => base.OnRequestAssets(parameter, completion));
    }

    private void OnPressBackBtn() => Create<HomeController>(parameter);

    /// <summary>Unlocks the slates of the worlds that the player has reached, so that their pieces can drop.</summary>
    private static void CheckMissingSlate(Action then)
    {
        var data = GameData.Instance;
        var slates = data.Chapters.GetNormalWorlds().SelectMany(world => world.Slates);
        var missing = slates.Where(slate => !data.Slates.Contains(slate)).ToList();
        if (missing.Count == 0)
        {
            then();
            return;
        }

        var request = new Slates.AddRequest();
        missing.ForEach(request.AddSlate);
        data.Slates.Add(missing);
        Net.Instance.AddRequest(request).Next(then).Request(Net.RequestingLevel.Must, LoadingType.Loading);
        data.Save();
    }
}
