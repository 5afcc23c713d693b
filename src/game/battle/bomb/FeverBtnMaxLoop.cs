using System.Numerics;

namespace Orvane.Battles;

/// <summary>The looping effect around the bomb button while the bomb is fully charged.</summary>
public sealed class FeverBtnMaxLoop : Component
{
    /// <summary>Where effects for the bomb button are placed in the field.</summary>
    public static readonly Vector3 ButtonEffectPosition = new(3.5f, -2.3f, -125);

    private static readonly LiveInstance<FeverBtnMaxLoop> Live = new();

    public static FeverBtnMaxLoop Create()
    {
        var effect = RootObject.GetAsset<Battle, Template>("FeverBtnMaxLoopPrefab")!.Instantiate(Battle.Instance.UnitManager.Object);
        effect.LocalPosition = ButtonEffectPosition;
        return effect.Get<FeverBtnMaxLoop>()!;
    }

    public static void Show() => (Live.Value ??= Create()).Object.ActiveSelf = true;

    public static void Hide() => Live.Value?.Object.ActiveSelf = false;
}
