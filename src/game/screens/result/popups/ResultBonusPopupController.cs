namespace Orvane;

/// <summary>Lists the chapter's diamond bonuses and marks those just earned.</summary>
public sealed class ResultBonusPopupController : PopupController
{
    public static string PrefabName => "ResultBonusPopup";
    public static bool CanCreate => ResultData.Instance.Bonuses.Any(type => type != RewardType.StageCompletedCoin);

    public override bool IsTappedThrough => true;
}
