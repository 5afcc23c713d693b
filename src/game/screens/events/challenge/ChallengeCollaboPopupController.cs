namespace Orvane;

/// <summary>Lists the challenge's rewards that a partner hands out.</summary>
public sealed class ChallengeCollaboPopupController : ChallengePopupController
{
    public static string PrefabName => "ChallengeCollaboPopup";
}
