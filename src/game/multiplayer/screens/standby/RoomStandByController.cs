using Orvane.Assets;
using Orvane.RoomStandBys;

namespace Orvane;

/// <summary>The room in which two or three players gather before a battle. Takes a <see cref="QuestParameter"/>.</summary>
public sealed class RoomStandByController : AppController
{
    public static string PrefabName => "RoomStandBy";

    protected override bool IsOneWay => true;

    private RoomStandBy View => GetRootObject<RoomStandBy>()!;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new NormalQuestParameter
        {
            Chapter = GameData.Instance.Chapters.Belongings[0],
            enterRoomType = EnterRoomType.Create,
            roomCreateInfo = new(),
        };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var (quest, data) = ((QuestParameter)parameter!, GameData.Instance);
        data.Parties.Deck.AddMultiAssetToRequest(Asset.DependencyMode.All);
        Form.AddToRequest<ShipForm>(data.Ships.Current!.Id, Asset.DependencyMode.None);
        data.TreasurePowers.AddAssetToRequest(Asset.DependencyMode.WithChild);
        Form.AddToRequest<ChapterForm>(quest.Chapter!.Id, Asset.DependencyMode.WithChild);
        Form.AddToRequest<StageForm>(quest.Area?.id ?? 0, Asset.DependencyMode.WithChild);
        MusicHelper.AddMainToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        View.SendShipChange();
        base.OnWillCloseOverlappedPopup(completion);
    }

    public override void OnBackKey() => View.OnPressBack();
}
