using System.Numerics;
using Orvane.Assets;
using Orvane.Battles.Shots;
using static Orvane.UnitStatus;

namespace Orvane.Battles;

// A hit is worked out where it happens and told to all; every copy sees for itself when its life is over.
public partial class EnemyUnit
{
    /// <summary>So much knockback damage throws the enemy back once.</summary>
    public const float KnockbackShield = 1;
    public const float FreezeDurationByKnockback = 0.5f;

    private static readonly Vector2 KnockbackVelocity = new(0, 3);

    /// <summary>The number of an extra hit stands above that of the first.</summary>
    private static readonly Vector3 ExtraLabelPosition = new(0, 0.4f, 0);

    private static readonly Local<LastEnd> Latest = new(() => new LastEnd());

    private readonly FixedTimer _knockbackTime = new();
    private bool _destroying;

    /// <summary>Whether another enemy has ended in this very frame.</summary>
    public static bool IsSimultaneousDestruction => Latest.Value.Frame == Game.Current.Time.Frame;

    /// <summary>Whether this player has hit the enemy last.</summary>
    public bool IsLastAttacker => StateManager.LastAttacker is { } attacker && attacker == Netplay.Client.Me;

    /// <summary>A cat in flight has struck the enemy; it brings the enemy.</summary>
    public Signal<IUnit> OnStriked { get; } = new();

    /// <summary>Takes a hit, in every player's game.</summary>
    /// <param name="property">The kind of attack.</param>
    /// <param name="damageBoost">How many times its strength the hit does; it colours the number.</param>
    /// <param name="isExtra">It comes on top of another hit; its number stands higher.</param>
    public virtual void ExecuteDamage(
        BoostProperties property, int value, bool strikeAttack, float damageBoost, float knockbackAttack, bool isExtra)
    {
        // A blow that was under way when the battle ended comes too late.
        if (!IBattle.Instance.IsPlay)
            return;
        var chance = 0.9f + 0.2f * Game.Random.NextSingle();
        var damage = (int)Math.Clamp(MathF.Ceiling(value * damageBoost * chance), 0, Consts.MaxValue);
        var isReeling = property == BoostProperties.Strike && !Status.HasBitOptions(BitOptions.SuperArmor)
            && !Status.HasBitOptions(BitOptions.HyperArmor);
        var knockback = isReeling ? Form!.knockbackDamageRate * knockbackAttack
            : property == BoostProperties.Bom && !Status.HasBitOptions(BitOptions.HyperArmor) ? KnockbackShield
            : 0;
        StateManager.ExecuteDamage(damage, strikeAttack, knockback, hitStop: isReeling);
        Controller.PlayDamagedMotion();
        CreateDamageLabel(Controller.PivotPosition + (isExtra ? ExtraLabelPosition : Vector3.Zero), damage, damageBoost);
    }

    public void ExecuteExtraDamageByStrikeMagic(IUnit striker, GameObjectContainer effect) =>
        ExecuteExtraDamage(striker, effect, striker.Status.magicPower * Form!.magicDamageRate);

    public void ExecuteExtraDamageByStrikeAttack(IUnit striker, GameObjectContainer effect) =>
        ExecuteExtraDamage(striker, effect, striker.Status.combatAttack * Form!.combatDamageRate);

    /// <summary>A shot has hit. Its damage may come a little after its sight, when the shot is gone already.</summary>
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

    /// <summary>Begins a knockback in this player's game.</summary>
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
        ExecuteDamage(BoostProperties.Combat, Growth.Up(strength), strikeAttack: false, boost, knockbackAttack: 0, isExtra: true);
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
        ExecuteDamage(property, Growth.Up(shot.Value * rate), strikeAttack: false, boost, knockbackAttack: 0, isExtra: false);
    }

    private void TryKnockback()
    {
        if (!IsMine || StateManager.KnockbackDamageCount < KnockbackShield)
            return;
        StateManager.IncreaseKnockbackDamage(-KnockbackShield);
        EffectAssetManager.Instance?.CreateKnockbackEffect(Controller.PivotPosition);
    }

    /// <summary>Ends those who have no life left and only wait for their next step.</summary>
    public static void EndBeaten()
    {
        foreach (var enemy in UnitManager.Instance!.FindEnemies())
        {
            if (enemy is { IsDestroyed: false, IsMine: true, Life: < 1, StateManager.IsAppearing: false })
                enemy.Die();
        }
    }

    /// <summary>The juniors don't stay without their last boss.</summary>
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
        Latest.Value.Frame = Time.Frame;
    }

    private sealed class LastEnd
    {
        public int Frame { get; set; } = -1;
    }
}
