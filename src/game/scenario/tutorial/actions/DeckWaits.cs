/*
 * Lets the tutorial wait for taps on the deck selection and recommended organization screens. Each
 * class gives the view's tutorial tap area as its corners and forwards the tap to the view's own
 * button handler; the waiting routine is inherited from WaitingTapForHome.
 */
using System.Numerics;

namespace Orvane.ScenarioActions;

public sealed class WaitingTapDeckSelect : WaitingTapForHome<DeckSelects.DeckSelect>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => View.OnPressRecommendedOrganizationBtn();
}

public sealed class WaitingTapDeckSelectBack : WaitingTapForHome<DeckSelects.DeckSelect>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => View.OnPressBackBtn();
}

public sealed class WaitingTapRecommended : WaitingTapForHome<RecommendedOrganizations.RecommendedOrganization>
{
    protected override (Vector3, Vector3) Corners => CornersOf(View.tutorialTapArea);

    protected override void OnTapCollider() => View.OnPressDecisionBtn();
}
