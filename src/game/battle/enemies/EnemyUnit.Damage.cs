using System.Numerics;
using Orvane.Assets;
using Orvane.Battles.Shots;
using static Orvane.UnitStatus;

namespace Orvane.Battles;

// Damage is calculated on the attacker's client and broadcast; each client detects the enemy's defeat on its own.
public partial class EnemyUnit
{
    /// <summary>The knockback damage that causes one knockback.</summary>
    public const float KnockbackShield = 1;
    public const float FreezeDurationByKnockback = 0.5f;

    private static readonly Vector2 KnockbackVelocity = new(0, 3);

    /// <summary>Offset that places the number of an extra hit above that of the main hit.</summary>
    private static readonly Vector3 ExtraLabelPosition = new(0, 0.4f, 0);

    private static readonly Local<DefeatFrame> LastDestroyActionTime = new(() => new DefeatFrame());

    private readonly FixedTimer _knockbackTime = new();
    private bool _destroying;

    /// <summary>Whether another enemy was defeated in this frame.</summary>
    public static bool IsSimultaneousDestruction => LastDestroyActionTime.Value.Frame == Game.Current.Time.Frame;

    /// <summary>Whether the local player was the last to hit the enemy.</summary>
    public bool IsLastAttacker => StateManager.LastAttacker is { } attacker && attacker == Netplay.Client.Me;

    /// <summary>Raised with this enemy when a flying cat strikes it.</summary>
    public Signal<IUnit> OnStriked { get; } = new();

    /// <summary>A boss's numbers appear at its feet, so that they do not cover its face.</summary>
    protected override Vector3 DamageLabelPosition => IsBoss ? Controller.LifeGaugePosition : Controller.PivotPosition;

    /// <summary>Applies a hit on every client.</summary>
    /// <param name="property">The kind of attack.</param>
    /// <param name="damageBoost">The damage multiplier, which also selects the number's colour.</param>
    /// <param name="isExtra">True for an additional hit, whose number is shown higher.</param>
    public virtual void ExecuteDamage(
        BoostProperties property, int value, bool strikeAttack, float damageBoost, float knockbackAttack, bool isExtra)
    {
        // Ignore attacks that were in progress when the battle ended.
        if (!IBattle.Instance.IsPlay)
            return;
        var randomFactor = 0.9f + 0.2f * Game.Random.NextSingle();
        var damage = (int)Math.Clamp(MathF.Ceiling(value * damageBoost * randomFactor), 0, Consts.MaxValue);
        var isStaggered = property == BoostProperties.Strike && !Status.HasBitOptions(BitOptions.SuperArmor)
            && !Status.HasBitOptions(BitOptions.HyperArmor);
        var knockback = isStaggered ? Form!.knockbackDamageRate * knockbackAttack
            : property == BoostProperties.Bom && !Status.HasBitOptions(BitOptions.HyperArmor) ? KnockbackShield
            : 0;
        StateManager.ExecuteDamage(damage, strikeAttack, knockback, hitStop: isStaggered);
        Controller.PlayDamagedMotion();
        CreateDamageLabel(DamageLabelPosition + (isExtra ? ExtraLabelPosition : Vector3.Zero), damage, damageBoost);
    }

    public void ExecuteExtraDamageByStrikeMagic(IUnit striker, GameObjectContainer effect) =>
        ExecuteExtraDamage(striker, effect, striker.Status.magicPower * Form!.magicDamageRate);

    public void ExecuteExtraDamageByStrikeAttack(IUnit striker, GameObjectContainer effect) =>
        ExecuteExtraDamage(striker, effect, striker.Status.combatAttack * Form!.combatDamageRate);

    /// <summary>Applies a shot's hit. The damage may be delayed until after the shot is destroyed.</summary>
    public override void DamageByShot(Shot shot, BoostProperties property)
    {
        var launcher = shot.Form;
        if (launcher.hitEffectPrefab.IsEnabled)
            CreateParticle(launcher.hitEffectPrefab, isChild: true, duration: 0);
        else
            EffectAssetManager.Instance?.CreateShotDamageEffect(Controller.PivotPosition);
        if (launcher.destroyOnFoeCollide)
            shot.Destroy();
        Start(TakeShot(shot, property, launcher.hitEffectInterval));
    }

    public override void DamageByReflection(float value)
    {
        EffectAssetManager.Instance?.CreateReflectionAttackEffect(Controller.PivotPosition);
        var amount = (int)Math.Min(MathF.Ceiling(value), Consts.MaxValue);
        IncreaseLife(-amount);
        Controller.PlayDamagedMotion();
        CreateDamageLabel(amount, damageRate: 1);
    }

    public override void OnContactEnter(Contact contact)
    {
        if (contact.Own == Collider.Collider2D && contact.Other.Object.Layer == Consts.StrikeUnitLayer
            && contact.OtherBody?.Object.Get<PartyUnit>() is { } cat)
        {
            StateManager.CallOnStrikedParty(cat);
        }
        base.OnContactEnter(contact);
    }

    /// <summary>Starts a knockback on this client.</summary>
    internal void BeginKnockback()
    {
        Velocity = KnockbackVelocity;
        _knockbackTime.Enable(FreezeDurationByKnockback);
        Controller.PlayKnockback(FreezeDurationByKnockback);
    }

    private void ExecuteExtraDamage(IUnit striker, GameObjectContainer effect, float strength)
    {
        EffectAssetManager.Instance?.CreateEffect(effect, Controller.PivotPosition);
        var boost = GetDamageBoost(BoostProperties.Combat, striker.Status, Status, striker.Status.elementType);
        ExecuteDamage(BoostProperties.Combat, Growth.RoundUp(strength), strikeAttack: false, boost, knockbackAttack: 0, isExtra: true);
    }

    private IEnumerator<Wait> TakeShot(Shot shot, BoostProperties property, float interval)
    {
        if (interval > 0)
            yield return new WaitForBattleTime(interval);
        if (shot.Value <= 0)
            yield break;
        var rate = property switch
        {
            BoostProperties.Combat => Form!.combatDamageRate,
            BoostProperties.Magic => Form!.magicDamageRate,
            _ => 0,
        };
        var boost = GetDamageBoost(property, shot.Owner.Status, Status, shot.elementType);
        ExecuteDamage(property, Growth.RoundUp(shot.Value * rate), strikeAttack: false, boost, knockbackAttack: 0, isExtra: false);
    }

    private void TryKnockback()
    {
        if (!IsMine || StateManager.KnockbackDamageCount < KnockbackShield)
            return;
        StateManager.IncreaseKnockbackDamage(-KnockbackShield);
        EffectAssetManager.Instance?.CreateKnockbackEffect(Controller.PivotPosition);
    }

    /// <summary>Removes enemies that have no life left without waiting for the next physics step.</summary>
    public static void RemoveDefeated()
    {
        foreach (var enemy in UnitManager.Instance!.FindEnemies())
        {
            if (enemy is { IsDestroyed: false, IsMine: true, Life: < 1, StateManager.IsAppearing: false })
                enemy.Die();
        }
    }

    /// <summary>Defeating the last boss also removes all junior enemies.</summary>
    private void Die()
    {
        DestroySelf();
        if (!IsBoss || UnitManager.Instance!.GetEnemyBossCount(BossRank.Boss) > 0)
            return;
        foreach (var junior in UnitManager.Instance.FindEnemies())
        {
            if (!junior.IsBoss)
                junior.DestroySelf();
        }
    }

    private void DestroySelf()
    {
        if (_destroying)
            return;
        var battle = IBattle.Instance;
        DestroyAction(isRemove: false, battle.IsLastEnemy(this), battle.IsLastWave);
        DestroyUnitObject(isContinue: false);
        LastDestroyActionTime.Value.Frame = Time.Frame;
    }

    private sealed class DefeatFrame
    {
        public int Frame { get; set; } = -1;
    }
}
