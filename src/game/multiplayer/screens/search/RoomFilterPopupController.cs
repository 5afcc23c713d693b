namespace Orvane;

/// <summary>Edits and saves the <see cref="RoomFilterParameter"/> that it is given.</summary>
public sealed class RoomFilterPopupController : PopupController
{
    public static string PrefabName => "RoomFilterPopup";
}
