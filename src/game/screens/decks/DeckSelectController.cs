/*
 * Opens the deck list as a popup, with a new parameter when the caller passes none, which then
 * starts at deck 0. It requests the assets of the player's decks on opening, and again when a
 * popup above it closes, since an edit may have put other cats into a deck. The visible page is
 * redrawn after that second request.
 */
using Orvane.DeckSelects;

namespace Orvane;

/// <summary>The list of the six decks, from which every deck edit starts.</summary>
public sealed class DeckSelectController : PopupController
{
    public static string PrefabName => "DeckSelect";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new DeckSelectParameter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Parties.Deck.AddAssetToRequest(Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GameData.Instance.Parties.Deck.AddAssetToRequest(Asset.DependencyMode.All);
        Asset.Request(
            () =>
            {
                // The popup may have begun to leave while the assets were loading. The view is
                // then left alone, but the completion still runs so that the transition can end.
                if (!IsLeaving)
                    GetRootObject<DeckSelect>()!.SetPanels();
                completion(ControllerTransitionStatus.Completed);
            },
            dontShowLoading: false, PrefabAssetName);
    }

    /// <summary>The back key is ignored during the tutorial.</summary>
    public override void OnBackKey()
    {
        if (GameData.Instance.Player.IsTutorialFinished)
            base.OnBackKey();
    }
}
