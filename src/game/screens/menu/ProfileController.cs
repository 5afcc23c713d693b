/*
 * Requests the leader's assets before the profile opens and refills the view when a popup above it
 * closes, so a leader picked in LeaderChangeController shows up.
 */
namespace Orvane;

/// <summary>The profile screen.</summary>
public sealed class ProfileController : MenuEntryController
{
    public static string PrefabName => "Profile";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Parties.AddLeaderToRequest(Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<Profiles.Profile>()?.SetLeader();
        // Reported even if the view is missing.
        completion(ControllerTransitionStatus.Completed);
    }

    private void OnPressLeaderChange() => PopupController.Create<LeaderChangeController>();
}
