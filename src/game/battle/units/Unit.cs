using System.Numerics;
using Orvane.Assets;
using Orvane.Battles.Shots;
using Orvane.Netplays;

namespace Orvane.Battles;

/// <summary>
/// A cat, the ship or an enemy on the battlefield. Every client has a copy of every unit, and the client that created it controls
/// it. This file has identity, life and effects; Unit.Targets.cs has targeting, Unit.Movement.cs fleeing and wall contacts.
/// </summary>
public abstract partial class Unit : NetplayBehaviour, IUnit
{
    /// <summary>Added to the direction in which the unit walks, so that a crowd spreads.</summary>
    protected internal Vector2 randomPosition;

    protected UnitSpecForm? form;

    private UnitController? _controller;
    private UnitNetplayController? _unitNetplayController;
    private UnitCollider? _unitCollider;

    public abstract CharacterType Type { get; }

    /// <summary>The cat or the enemy behind the unit.</summary>
    public abstract ICharacter Character { get; }
    public abstract UnitStateManager UnitStateManager { get; }
    public abstract UnitStateType State { get; }
    public abstract BossRank BossRank { get; }
    public virtual int ClassificationId => 0;
    public virtual bool IsDefenseLine => false;

    /// <summary>The unit's master data. Setting it also names the object.</summary>
    public UnitSpecForm? Form
    {
        get => form;
        set
        {
            form = value;
            Object.Name = $"{GetType().Name}.{value?.id}";
        }
    }

    public UnitStatus Status { get; internal set; } = PartyStatus.Default;

    /// <summary>Whether the unit was recreated from a saved battle.</summary>
    public bool IsRestored { get; internal set; }

    /// <summary>Battle time at which the unit spawned.</summary>
    public float CreateTime { get; protected set; }

    public float LifeDuration => IBattle.Instance.ElapsedTime - CreateTime;
    public bool IsMine => NetplayView.IsMine;

    public int TotalLife => Status.life;
    public int Life => Status.life - UnitStateManager.DamageCount;
    public float LifeRate => (float)Life / Status.life;
    public bool IsDying => LifeRate < Consts.DyingLifeRate;

    /// <summary>Whether the unit would currently survive any single hit.</summary>
    public bool IsIndomitable =>
        Status.HasBitOptions(UnitStatus.BitOptions.Indomitable) && LifeRate > Consts.IndomitableLifeRate;

    /// <summary>Where damage numbers appear.</summary>
    protected virtual Vector3 DamageLabelPosition => Controller.PivotPosition;

    public bool IsBoss => BossRank == BossRank.Boss;

    public UnitController Controller => _controller ??= Object.Get<UnitController>()
        ?? throw new InvalidOperationException($"{this} has no view.");

    public UnitNetplayController UnitNetplayController => _unitNetplayController ??= Object.Get<UnitNetplayController>()
        ?? throw new InvalidOperationException($"{this} has no UnitNetplayController.");

    public UnitCollider Collider => _unitCollider ??= CreateCollider();

    UnitControllerBase IUnit.Controller => Controller;
    IEnumerable<StatusEffect> IUnit.StatusEffects => UnitStateManager.StatusEffectManager.StatusEffects;

    public static int GetLassificationId(IUnit? unit) => unit?.ClassificationId ?? 0;

    public override string ToString() =>
        IsDefenseLine ? "DefenseLine" : form is null ? base.ToString() : $"{form.GetType().Name}.{form.id}";

    /// <summary>Changes the life on every client. A negative value is damage.</summary>
    public virtual void IncreaseLife(int value) => UnitStateManager.IncreaseDamageCount(-value);

    /// <summary>Applies the damage of a shot.</summary>
    /// <param name="property">The type of damage.</param>
    public abstract void DamageByShot(Shot shot, BoostProperties property);

    public abstract void DamageByReflection(float value);

    /// <param name="damage">Up to 1, a fraction of maximum life; above 1, points.</param>
    /// <param name="effect">Particle attached to the unit.</param>
    public void DamageByPoison(float damage, GameObjectContainer effect)
    {
        if (damage <= 1)
            damage *= Status.life;
        var amount = (int)Math.Min(MathF.Ceiling(Status.poisonRate * damage), Consts.MaxValue);
        IncreaseLife(-amount);
        Controller.PlayDamagedMotion();
        CreateDamageLabel(amount, 1);
        CreateParticle(effect, isChild: true, duration: 0);
    }

    public void Freeze(float duration) => UnitStateManager.Freeze(duration);

    /// <summary>Adds effects on this client only. For the initial effects, which every client adds by itself.</summary>
    public void AddStatusEffectsOriginally(
        Unit? attacher, IReadOnlyList<StatusEffectForm?> effects, IReadOnlyList<float> values, StatusEffect.UseType useType)
    {
        if (effects.Count > 0)
            UnitStateManager.AddStatusEffectsOriginally(attacher, effects, values, Repeat(useType, effects.Count));
    }

    /// <param name="attacher">Null for the unit itself.</param>
    public void AddStatusEffects(
        IUnit? attacher, IReadOnlyList<StatusEffectForm?> effects, float value, StatusEffect.UseType useType,
        StatusEffectForm.CallOnMethod callOnMethod) =>
        AddStatusEffects(attacher ?? this, effects, Repeat(value, effects.Count), Repeat(useType, effects.Count), callOnMethod);

    /// <summary>Adds effects on every client, then triggers the given timing.</summary>
    public void AddStatusEffects(
        IUnit? attacher, IReadOnlyList<StatusEffectForm?> effects, IReadOnlyList<float> values,
        IReadOnlyList<StatusEffect.UseType> useTypes, StatusEffectForm.CallOnMethod callOnMethod)
    {
        if (effects.Count == 0)
            return;
        if (callOnMethod == StatusEffectForm.CallOnMethod.Auto)
        {
            callOnMethod = State == UnitStateType.Strike
                ? StatusEffectForm.CallOnMethod.Start
                : StatusEffectForm.CallOnMethod.FinishedStrike;
        }
        UnitStateManager.AddStatusEffects((attacher as Unit) ?? this, effects, values, useTypes, callOnMethod);
    }

    public void RemoveStatusEffect(StatusEffect effect) => UnitStateManager.RemoveStatusEffect(effect);
    public void RemoveStatusEffect(StatusEffectForm form) => UnitStateManager.RemoveStatusEffect(form);

    /// <summary>Removes the effects that end at or before the given timing.</summary>
    public void RemoveStatusEffect(UnitTiming timing) => UnitStateManager.RemoveStatusEffects(timing);

    /// <summary>Expires effects. Does nothing unless this client owns the unit.</summary>
    public void UpdateStatusEffectInCombat() => UnitStateManager.UpdateStatusEffectInCombat();

    public void CallOnFinishedStrike() => UnitStateManager.CallOnFinishedStrike();
    public void CallOnStrikeFriend(IUnit friend) => UnitStateManager.CallOnStrikeFriendForAll(friend);

    /// <summary>Shows a damage number at a world position on every client.</summary>
    public void CreateDamageLabel(Vector3 worldPos, int value, float damageRate) =>
        UnitNetplayController.CreateDamageLabel(worldPos, value, damageRate);

    public void CreateDamageLabel(int value, float damageRate) =>
        CreateDamageLabel(DamageLabelPosition, value, damageRate);

    public string CreateParticle(GameObjectContainer template, bool isChild, float duration) =>
        UnitNetplayController.CreateParticle(template, isChild, duration);

    public void DestroyParticle(string guid) => UnitNetplayController.DestroyParticle(guid);

    /// <summary>Destroys the unit on every client.</summary>
    /// <param name="t">Delay in seconds of game time.</param>
    /// <param name="isContinue">True when the field is cleared for a continue rather than the unit being defeated.</param>
    public void Destroy(float t, bool isContinue)
    {
        if (t > 0)
            Call(() => DestroyUnitObject(isContinue), t);
        else
            DestroyUnitObject(isContinue);
    }

    public void DestroyUnitObject(bool isContinue) => UnitNetplayController.DestroyUnitObject(isContinue);

    public void OverrideElement(ElementType element) => Controller.OverrideElement(element);

    /// <summary>Fires, with this unit as the shooter.</summary>
    public void LaunchShot(
        ShotLauncherForm launcher, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property) =>
        launcher.Shoot(this, strikedUnit, id, position, value, property);

    /// <summary>Keeps the parts listed in the form, such as lettering, unmirrored when the unit turns.</summary>
    protected void SetNoFlippers() => Controller.SetNoFlippers(form?.noFlippers ?? []);

    protected virtual UnitCollider CreateCollider() => new(Object);

    protected override void OnCreated() =>
        randomPosition = new Vector2(Game.Random.NextSingle() - 0.5f, Game.Random.NextSingle() - 0.5f);

    /// <summary>Unregisters the unit, however it was destroyed.</summary>
    protected override void OnDestroyed() => UnitManager.Instance?.Unregister(this);

    private static T[] Repeat<T>(T value, int count)
    {
        var values = new T[count];
        Array.Fill(values, value);
        return values;
    }

    /// <summary>The unit's body collider, as opposed to its sensors.</summary>
    public class UnitCollider
    {
        protected readonly Collider collider;

        public UnitCollider(GameObject unit)
        {
            collider = unit.Get<Collider>() ?? throw new InvalidOperationException($"{unit} has no collider.");
            IsTrigger = collider.IsTrigger;
        }

        public Collider Collider2D => collider;
        public bool IsTrigger { get; protected set; }

        public void SetEnabled(bool enabled) => collider.IsEnabled = enabled;

        public virtual void SetTrigger(bool isTrigger)
        {
            IsTrigger = isTrigger;
            collider.IsTrigger = isTrigger;
        }
    }
}
