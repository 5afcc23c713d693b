namespace Orvane;

public sealed class KillCountEventRewardPopupParameter(KillCountEvent killCountEvent, KillCountType killCountType) : ControllerParameter
{
    public readonly KillCountEvent killCountEvent = killCountEvent;
    /// <summary>The tab to show first.</summary>
    public readonly KillCountType killCountType = killCountType;
}
