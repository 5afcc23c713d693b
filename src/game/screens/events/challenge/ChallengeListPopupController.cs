namespace Orvane;

/// <summary>Lists the challenge's point rewards.</summary>
public sealed class ChallengeListPopupController : ChallengePopupController
{
    public static string PrefabName => "ChallengeListPopup";
}
