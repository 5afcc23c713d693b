namespace Orvane;

public sealed class BondBonusParameter : ControllerParameter
{
    /// <summary>Empty places may be among them.</summary>
    public Party?[] parties = [];
}

/// <summary>Lists the bonds of a group of units; of the first deck when nobody names another.</summary>
public sealed class BondBonusListPopupController : PopupController
{
    public static string PrefabName => "BondBonusListPopup";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new BondBonusParameter { parties = GameData.Instance.Parties.Deck[0] };
        base.OnWillAppear(ref parameter, completion);
    }
}
