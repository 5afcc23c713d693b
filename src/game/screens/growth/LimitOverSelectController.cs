namespace Orvane;

/// <summary>Uses limit-over items on the units of the item's rarity.</summary>
public sealed class LimitOverSelectController : PopupController
{
    public static string PrefabName => "LimitOverSelect";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new LimitOverSelectParameter { type = LimitOver.Type.HighRare };
        base.OnWillAppear(ref parameter, completion);
    }
}
