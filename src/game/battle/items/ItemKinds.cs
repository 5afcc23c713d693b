/*
 * Applies the effects of collected battle items. Each item's Execute changes the battle first and
 * then calls Announce with its mission group; an early return skips both, so the pickup changes
 * and announces nothing. ShowEffect forwards to a public Create method, which lets the same visual
 * be made without executing the item. Heal and QuickCharge ignore the position given to ShowEffect
 * and use a fixed one, while SkillMax and SpeedUp use it.
 */
using System.Numerics;

namespace Orvane.Battles.Items;

/// <summary>Restores a percentage of the ship's life.</summary>
public class Heal : BattleItem
{
    public const string TemplatePath = Folder + "Heal";

    private static readonly Vector3 EffectPosition = new(0, -3.45f, -55);

    private readonly float _percentage;
    private readonly Template _hpBarCharge = null!;

    protected override MessageKey MessageKey => MessageKey.HealItem;

    public override void Execute(PartyUnit colUnit)
    {
        if (DefenseLineUnit.Instance is not { } ship)
            return;
        // The lower bound of 0 matters: if life exceeded the total, a negative maximum would make
        // the next Math.Clamp throw.
        var missing = Math.Clamp(ship.TotalLife - ship.Life, 0, Consts.MaxValue);
        // Rounds up, then caps at the missing life. With 1000 total, 950 left and 10 percent, 100
        // becomes 50. At full life the amount is 0, yet the label and announcement still follow.
        var amount = Math.Clamp((int)MathF.Ceiling(ship.TotalLife * _percentage / 100), 0, missing);
        ship.IncreaseLife(amount);
        // Healing is passed as negative damage.
        ship.CreateDamageLabel(-amount, damageRate: 1);
        Announce(MissionGroup.DailyHealItemGot);
    }

    public void CreateHealEffect() => CreateEffect(_hpBarCharge, EffectPosition);

    protected override void ShowEffect(Vector3 position) => CreateHealEffect();
}

/// <summary>A <see cref="Heal"/> whose template sets a smaller percentage.</summary>
public sealed class LittleHeal : Heal
{
    /// <summary>
    /// Hides the inherited constant only for access through LittleHeal; Heal.TemplatePath keeps its
    /// own value.
    /// </summary>
    public new const string TemplatePath = Folder + "LittleHeal";
}

/// <summary>Adds a percentage to the bomb's charge.</summary>
public sealed class QuickCharge : BattleItem
{
    public const string TemplatePath = Folder + "QuickCharge";

    private const double EffectDuration = 4;

    private readonly float _percentage;
    private readonly Template _feverBtnMaxCharge = null!;

    protected override MessageKey MessageKey => MessageKey.QuickChargeItem;

    public override void Execute(PartyUnit colUnit)
    {
        if (!Battle.HasInstance)
            return;
        var energy = Battle.Instance.Energy;
        // The percentage is taken of bombSpeed, not of the time remaining: a bombSpeed of 40 at 25
        // percent gives 10. The sync comes after, so that it works on the changed time.
        energy.DecreaseBeganBombChargeTime(energy.Status.bombSpeed * _percentage / 100);
        energy.SyncBeganBombChargeTime();
        Announce(MissionGroup.DailyQuickChargeItemGot);
    }

    public void CreateQuickChargeEffect() =>
        CreateEffect(_feverBtnMaxCharge, FeverBtnMaxLoop.ButtonEffectPosition).Destroy(EffectDuration, Clock.Game);

    protected override void ShowEffect(Vector3 position) => CreateQuickChargeEffect();
}

/// <summary>Fully charges the skill of the collecting cat's slot. A summoned cat has no slot and gains nothing.</summary>
public sealed class SkillMax : BattleItem
{
    public const string TemplatePath = Folder + "SkillCharge";

    private readonly Template _skillMaxEffect = null!;

    protected override MessageKey MessageKey => MessageKey.SkillMaxItem;

    public override void Execute(PartyUnit colUnit)
    {
        // The slot check must come first, because SlotId indexes the panel's units below.
        if (!Battle.HasInstance || colUnit.SlotId < 0)
            return;
        var battle = Battle.Instance;
        battle.Energy.SyncChargeSkillFull(colUnit.SlotId);
        // The effect is placed at the slot's unit in the panel, offset by -5 in z, not at the
        // collecting cat.
        Announce(MissionGroup.DailySkillMaxItemGot, battle.DuverePanel.Units[colUnit.SlotId].Object.Position - new Vector3(0, 0, 5));
    }

    public void CreateSkillMaxEffect(Vector3 position) => CreateEffect(_skillMaxEffect, position);

    protected override void ShowEffect(Vector3 position) => CreateSkillMaxEffect(position);
}

/// <summary>Speeds up the collecting cat.</summary>
public sealed class SpeedUp : BattleItem
{
    public const string TemplatePath = Folder + "SpeedUp";

    public readonly float speedUpRate = 1;
    private readonly Template _speedUpEffect = null!;

    protected override MessageKey MessageKey => MessageKey.SpeedUpItem;

    public override void Execute(PartyUnit colUnit)
    {
        // Multiplies the current velocity, so pickups compound: a rate of 1.5 collected twice
        // gives 2.25. The default of 1 changes nothing.
        colUnit.Velocity *= speedUpRate;
        Announce(MissionGroup.DailySpeedUpItemGot, Object.Position);
    }

    public void CreateSpeedUpEffect(Vector3 position) => CreateEffect(_speedUpEffect, position);

    protected override void ShowEffect(Vector3 position) => CreateSpeedUpEffect(position);
}

/// <summary>Destroys the heal item's effect after a second.</summary>
public sealed class HpBarCharge : Component
{
    protected override void OnCreated() => Object.Destroy(1, Clock.Game);
}
