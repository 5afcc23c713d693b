namespace Orvane;

public sealed class BondBonusParameter : ControllerParameter
{
    /// <summary>May contain null for empty slots.</summary>
    public Party?[] parties = [];
}

/// <summary>Lists the bond bonuses of a group of units, by default those of the first deck.</summary>
public sealed class BondBonusListPopupController : PopupController
{
    public static string PrefabName => "BondBonusListPopup";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new BondBonusParameter { parties = GameData.Instance.Parties.Deck[0] };
        base.OnWillAppear(ref parameter, completion);
    }
}
