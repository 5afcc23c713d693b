/*
 * Carries the event reward from the popup queue to its popup.
 */
namespace Orvane;

public sealed class ResultKillCountEventPopupParameter : ControllerParameter
{
    public KillCountEventReward reward = new();
}
