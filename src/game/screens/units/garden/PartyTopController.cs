/*
 * Queues the music, the leader's assets and the deck's flipbooks before the garden appears, and
 * again when a popup above it closes or the screen is uncovered. The garden is reloaded once that
 * second request has finished, so that it is drawn with the current leader and deck.
 */
using Orvane.PartyTops;

namespace Orvane;

/// <summary>The screen of the footer's unit tab: one garden per deck, and the buttons of the other unit screens.</summary>
public sealed class PartyTopController : MenuController
{
    public static string PrefabName => "PartyTop";

    protected override FooterStatus Tab => FooterStatus.Unit;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        AddRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        AddRequest();
        Asset.Request(
            () =>
            {
                // The player may leave while the assets load. The reload is then skipped, but
                // completion is still called, so that its caller does not wait forever.
                if (!IsLeaving)
                    GetRootObject<PartyTop>()!.Reload();
                completion(ControllerTransitionStatus.Completed);
            },
            dontShowLoading: false, PrefabAssetName);
    }

    protected override void OnUncovered()
    {
        base.OnUncovered();
        OnWillCloseOverlappedPopup(_ => { });
    }

    private static void AddRequest()
    {
        MusicHelper.AddMainToRequest();
        GameData.Instance.Parties.AddLeaderToRequest(Asset.DependencyMode.All);
        GameData.Instance.Parties.Deck.AddFlipbookAssetToRequest();
    }
}
