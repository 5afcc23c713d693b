namespace Orvane;

/// <summary>The way into an invitation room, for its host and for the players who open its link.</summary>
public static class RoomInvitation
{
    /// <summary>Connects, joins the quest's lobby and opens the stand-by room. A failure is shown over the current screen.</summary>
    public static void OpenRoomStandBy(QuestParameter quest, string roomName, RoomSizeType size, string masterCode)
    {
        quest.roomJoinInfo = new() { roomName = roomName };
        quest.roomCreateInfo = new() { roomName = roomName, roomType = RoomType.Close, roomSizeType = size, roomMasterCode = masterCode };
        var netplay = NetplayManager.Instance!;
        LoadingPopupController.Create(typeof(RoomInvitation), null);
        netplay.Connect(isConnected =>
        {
            if (isConnected)
                netplay.JoinLobby(quest.Lobby, OnJoinedLobby);
            else
                Finish(() => PopupHelper.PopupNetplayConnectionError());
        });

        void OnJoinedLobby(bool isJoined) =>
            Finish(isJoined ? () => Frameworks.Controller.Create<RoomStandByController>(quest) : () => PopupHelper.PopupFailedJoinRoom());

        static void Finish(Action next)
        {
            next();
            LoadingPopupController.Complete(typeof(RoomInvitation));
        }
    }
}
