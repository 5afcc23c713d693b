namespace Orvane;

/// <summary>The search for open rooms of any chapter. Takes a <see cref="RoomFilterParameter"/>, or uses the saved one.</summary>
public sealed class RoomFindController : PopupController
{
    public static string PrefabName => "RoomFind";

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<RoomFinds.RoomFind>()!.Reappear();
        base.OnWillCloseOverlappedPopup(completion);
    }
}
