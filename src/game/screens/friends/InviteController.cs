using Orvane.Invites;

namespace Orvane;

/// <summary>The screen that hands out the player's invitation link.</summary>
public sealed class InviteController : MenuEntryController
{
    public static string PrefabName => "Invite";

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<Invite>()!.SetInviteText();
        base.OnWillCloseOverlappedPopup(completion);
    }
}
