using System.Numerics;
using Orvane.Rooms;

namespace Orvane.Battles.Shots;

/// <summary>
/// A shot fired by a unit. It exists on every client under the same id, but only the client that owns the shooter detects its
/// hits, except those of a hazard wall: the client that owns the unit that is hit detects them.
/// </summary>
[Needs(typeof(Body))]
public class Shot : Component, IContactEnter, IContactStay
{
    public ElementType elementType;
    public BoostProperties property = BoostProperties.Magic;

    /// <summary>Whether the shot is an obstacle for flying cats.</summary>
    public bool isHazardWall;

    private const float OffScreenInterval = 0.5f;

    private static readonly Local<Dictionary<string, Shot>> ActiveShots = new(() => []);

    /// <summary>Battle time at which the shot last hit each unit.</summary>
    private readonly Dictionary<Unit, float> _didUnits = [];

    private Body? _rigidbody2D;

    public enum CollisionType
    {
        Enter = 0,
        Stay = 1,
    }

    /// <summary>All shots in the field by their ids.</summary>
    public static IReadOnlyDictionary<string, Shot> Shots => ActiveShots.Value;

    public static IEnumerable<Shot> HazardWalls => Shots.Values.Where(shot => shot.isHazardWall);

    /// <summary>The same on every client.</summary>
    public string Id { get; private set; } = "";
    public IUnit Owner { get; private set; } = null!;

    /// <summary>The strength: points of damage or healing, or the strength of its effects.</summary>
    public float Value { get; private set; }
    public int GetValueInt => Growth.RoundUp(Value);
    public ShotLauncherForm Form { get; private set; } = null!;
    public Body Body => _rigidbody2D ??= Object.Get<Body>()!;

    /// <summary>Battle time at which the shot was fired.</summary>
    protected float StartedTime { get; private set; }
    protected float Age => IBattle.Instance.ElapsedTime - StartedTime;
    protected Vector2 Position => Body.Position;

    /// <summary>Call right after creating the shot, before its first frame.</summary>
    public void Initialize(ShotLauncherForm form, IUnit owner, string id, float value, bool hazardWall, BoostProperties boostProperty)
    {
        Form = form;
        Owner = owner;
        Id = id;
        Value = value;
        isHazardWall = hazardWall;
        property = boostProperty;
        Body.IsKinematic = form.isKinematic;

        var hitsFriends = form is { isValidRelativeCharacterType: true, relativeCharacterType: RelativeCharacterType.Friends };
        var hitsEnemies = Owner.Type == CharacterType.Enemy == hitsFriends;
        Object.Layer = hazardWall && !form.isValidRelativeCharacterType ? Consts.HazardWallLayer
            : hitsEnemies ? Consts.ShotToEnemyLayer
            : Consts.ShotToUnitLayer;
        if (!hazardWall && !Owner.IsMine && Object.Get<Collider>() is { } collider)
            collider.IsEnabled = false;
    }

    /// <summary>Destroys the shot on every client.</summary>
    public new void Destroy() => NetplayMessageManager.Instance.ServeQueueTo(Audience.All, MessageKey.DestroyShot, Id);

    public void OnContactEnter(Contact contact) => Touch(contact, CollisionType.Enter);
    public void OnContactStay(Contact contact) => Touch(contact, CollisionType.Stay);

    protected virtual void Hit(Unit unit, CollisionType type)
    {
        if (unit.Life < 1 || unit == Owner || Form.isExceptDefenseLine && unit.IsDefenseLine
            || _didUnits.TryGetValue(unit, out var last) && IBattle.Instance.ElapsedTime <= last + Form.hitInterval)
        {
            return;
        }
        Execute(unit);
        _didUnits[unit] = IBattle.Instance.ElapsedTime;
    }

    /// <summary>Applies the shot's damage, healing, cure and effects to a unit.</summary>
    protected void Execute(Unit target)
    {
        switch (Form.hitSquadType)
        {
            case HitSquadType.Attack when Owner.Type != target.Type:
                target.DamageByShot(this, property);
                break;
            case HitSquadType.Heal:
                HealUtil.Heal(Owner, target, Value, Form.hitEffectPrefab);
                break;
            case HitSquadType.CurePoison:
                CurePoisonUtil.Cure(Owner, target, Form.hitEffectPrefab);
                break;
        }
        if (Form.effects.Count > 0 && target is { IsDestroyed: false, IsDefenseLine: false })
            AddStatusEffect(target);
    }

    protected override void OnFirstFrame()
    {
        StartedTime = IBattle.Instance.ElapsedTime;
        ActiveShots.Value[Id] = this;
        if (Form.duration > 0)
            Object.Destroy(Form.duration, Clock.Game);
        if (Form.destroyWhenGoOffScreen)
            Start(DestroyWhenOffScreen());
    }

    protected override void OnDestroyed()
    {
        if (Shots.GetValueOrDefault(Id) == this)
            ActiveShots.Value.Remove(Id);
    }

    private void Touch(Contact contact, CollisionType type)
    {
        // A hazard wall has a collider on every client, so each one handles only the units that it owns.
        if (contact.Other.Object.Get<Unit>() is { } unit && (!isHazardWall || unit.IsMine))
            Hit(unit, type);
    }

    private void AddStatusEffect(Unit target)
    {
        target.AddStatusEffects(Owner, Form.Effects, Value, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.FinishedStrike);
        if (Form.destroyOnFoeCollide)
            Destroy();
    }

    private IEnumerator<Wait> DestroyWhenOffScreen()
    {
        while (true)
        {
            if (Camera.Main?.WorldToViewport(Object.Position) is { } place
                && place is not { X: >= -0.3f and <= 1.3f, Y: >= 0.1f and <= 1.3f })
                Destroy();
            yield return new WaitForBattleTime(OffScreenInterval);
        }
    }
}
