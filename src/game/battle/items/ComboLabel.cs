/*
 * Shows the combo count as sprite digits and restarts the pop animation on each call.
 */
namespace Orvane.Battles;

/// <summary>The combo counter.</summary>
public sealed class ComboLabel : Component
{
    /// <summary>
    /// The largest count that the four digit pictures can hold.
    /// </summary>
    public const int MaxCount = 9999;

    private readonly Picture _label1000 = null!;
    private readonly Picture _label100 = null!;
    private readonly Picture _label10 = null!;
    private readonly Picture _label1 = null!;

    /// <summary>Shows a new count with a short pop.</summary>
    public void Create(int count, Sprite[] fonts)
    {
        Object.ActiveSelf = true;
        // Pictures go from the units digit upwards, matching DamageLabel's order.
        UIHelper.CreateBmpFont(count, [_label1, _label10, _label100, _label1000], fonts);
        Object.Get<Animator>()?.Play("Combo", restart: true);
    }
}
