namespace Orvane;

// The popups that fill in the room information of a QuestParameter before the stand-by room opens.

public sealed class RoomCreatePopupController : PopupController
{
    public static string PrefabName => "RoomCreatePopup";
}

public sealed class RoomAuthenticatePopupController : PopupController
{
    public static string PrefabName => "RoomAuthenticatePopup";
}

public sealed class LineRoomCreatePopupController : PopupController
{
    public static string PrefabName => "LineRoomCreatePopup";
}
