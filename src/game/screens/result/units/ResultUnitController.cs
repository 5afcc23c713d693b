namespace Orvane;

/// <summary>The last result screen, which shows the units' experience. Takes the <see cref="BattleParameter"/>.</summary>
public sealed class ResultUnitController : AppController
{
    public static string PrefabName => "ResultUnit";

    protected override bool IsOneWay => true;

    /// <summary>
    /// Replaces the present box and the profile by the server's, which has booked the battle. If the player has gone on to change them
    /// before the response arrives, they are fetched again instead.
    /// </summary>
    public static void RefreshPlayer(Net.RequestingLevel level, LoadingType loadingType)
    {
        var (net, presents) = (Net.Instance, new Presents.FindRequest());
        var changes = net.ChangeCount;
        net.AddRequest(presents).AddRequest(new Users.FindRequest(), response =>
        {
            if (net.ChangeCount != changes)
            {
                RefreshPlayer(Net.RequestingLevel.Should, LoadingType.None);
                return;
            }
            GameData.Instance.Presents.Set(presents.Response.Presents);
            GameData.Instance.PrepareUser(response);
        }).Request(level, loadingType);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        ResultBackdrop.AddToRequest(((BattleParameter)parameter!).Chapter!);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey() => GetRootObject<ResultUnits.ResultUnit>()!.OnPressOkBtn();

    /// <summary>The friend popup has closed.</summary>
    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        base.OnWillCloseOverlappedPopup(completion);
        Close();
    }

    /// <summary>Leaves the result, after the story that the battle has released. Does nothing if it has been left already.</summary>
    public void Close()
    {
        if (!ResultData.Instance.Exists())
            return;
        var battle = (BattleParameter)parameter!;
        switch (StoryData.Instance.Stories.Find(ResultData.Instance.ReleasedStoryId)?.Form)
        {
            case Stories.QuestProgress story:
                Create<StoryController>(
                    new StoryParameter { storyId = story.id, onComplete = () => CloseCore(battle), isUnasked = true });
                break;
            case Stories.QuestClearCount story:
                var name = story.displayName.Length > 0 ? story.displayName : story.Title;
                PopupController.Create<MessageDialogController>(
                    new MessageDialogParameter("ストーリー解放", $"{name}が解放されました") { onPushOkBtn = () => CloseCore(battle) });
                break;
            default:
                CloseCore(battle);
                break;
        }
    }

    private static void CloseCore(BattleParameter battle)
    {
        var result = ResultData.Instance;
        // A guest who was invited by a link may not have reached the world of that room.
        if (battle is { IsMasterClient: false, questParameter: NormalQuestParameter { roomCreateInfo.roomType: RoomType.Close } })
            Create<HomeController>();
        else
            battle.TransitionToAreaSelect(result);
        result.Remove();
    }
}
