namespace Orvane.LineRoomCreatePopups;

/// <summary>Asks for the size of an invitation room, whose link is then shared on LINE or Twitter.</summary>
public sealed class LineRoomCreatePopup : RootObject
{
    private readonly Text _titleText = null!;
    private readonly Text _headerText = null!;
    private readonly Toggle _3playerToggle = null!;

    private QuestParameter _questParameter = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _questParameter = parameter as QuestParameter ?? NormalQuestParameter.OfFirstChapter();
        SetHeaderText();
        base.WillAppear(parameter, completion);
    }

    private void SetHeaderText()
    {
        var service = _questParameter.enterRoomType == EnterRoomType.CreateTwitterRoom ? "Twitter" : "LINE";
        _titleText.Content = $"{service}で募集する";
        _headerText.Content = $"{service}で参加者を募集します";
    }

    private void OnCreate() => MultiplayCheck.Run(_questParameter, CreateMultiRoom);

    private void CreateMultiRoom()
    {
        var size = _3playerToggle.IsOn ? RoomSizeType.Player3 : RoomSizeType.Player2;
        ClosePopup(notifyParent: false);
        RoomInvitation.OpenRoomStandBy(_questParameter, NetplayUtil.GenerateShortId(), size, GameData.Instance.Player.Code);
    }
}
