using System.Numerics;

namespace Orvane.Stories;

/// <summary>An actor. It walks in the physics step and returns to its idle motion when nothing else plays.</summary>
public abstract class StoryUnit : StorySS
{
    public const float DefaultSensorRadius = 10;

    /// <summary>The unit id that stands for the guide, who has no record.</summary>
    public const int GuideId = 0;

    /// <summary>In world units.</summary>
    private const float ArrivalDistance = 0.1f;

    private Body _body = null!;
    private Vector2 _randomPosition;
    private Vector2? _targetPosition;
    private StoryObject? _targetObject;
    private Action? _onMoveFinished;
    private string _walkMotion = "";
    private float _speed = 1;
    private float _combatVelocity = 2;
    private bool _flippable = true;
    private bool _flippedDefault;

    public int PositionId { get; private set; }
    public int UnitId { get; private set; }

    /// <summary>Set while the actor walks out to make room for its replacement.</summary>
    public bool WillDestroy { get; set; }

    public bool IsWalking => _targetPosition is not null;

    protected UnitSpecForm? SpecForm { get; private set; }

    public static T Create<T>(GameObject parent, int positionId, int unitId, UnitSpecForm? form)
        where T : StoryUnit
    {
        var unit = Story.Instantiate(GetTemplateName<T>(), positionId, parent).Add<T>();
        unit.Set(positionId, unitId, form);
        return unit;
    }

    public static string GetTemplateName<T>()
        where T : StoryUnit => typeof(T) == typeof(Units.EnemyUnit) ? "StoryEnemy" : "StoryUnit";

    /// <summary>Starts a walk to a world point. The callback of a walk in progress is dropped.</summary>
    public void StartMove(Vector3 target, Action? onMoveFinished)
    {
        (_targetPosition, _targetObject, _onMoveFinished) = (target.AsVector2(), null, onMoveFinished);
        Controller.SetPriority(StoryUnitController.InitialPriority);
    }

    /// <summary>Redirects the walk to another world point and keeps its callback.</summary>
    public void SetMoveTarget(Vector3 target) => _targetPosition = target.AsVector2();

    /// <summary>Makes the current walk end as soon as the actor touches the prop.</summary>
    public void SetTarget(StoryObject prop) => _targetObject = prop;

    public void SetSpeed(float speed) => _speed = Math.Clamp(speed, 0.1f, 10);

    public void SetWalkMotion(string motion) => _walkMotion = motion;

    /// <param name="reverse">True faces right.</param>
    public void Flip(bool reverse)
    {
        if (_flippable)
            Controller.Flip(reverse);
    }

    protected override void OnStep()
    {
        if (_targetPosition is not { } target)
        {
            Controller.PlayIdleMotion();
            return;
        }
        if (_targetObject.IsAlive() && Controller.ObjectTriggerRange!.TouchingRigidbodies.Contains(_targetObject.Object.Get<Body>()!))
        {
            FinishMove();
            return;
        }
        var way = target - _body.Position + _randomPosition;
        if (way.Length() > ArrivalDistance)
        {
            Walk(way);
            return;
        }
        Flip(_flippedDefault);
        _body.Position = target;
        FinishMove();
    }

    private void Set(int positionId, int unitId, UnitSpecForm? form)
    {
        (PositionId, UnitId, SpecForm) = (positionId, unitId, form);
        _body = Object.Get<Body>()!;
        _randomPosition = new Vector2(Game.Random.NextSingle() - 0.5f, Game.Random.NextSingle() - 0.5f) * 0.02f;
        if (form is not null)
            (_combatVelocity, _flippable) = (form.combatVelocity, form.flippable);

        Controller.Initialize(unitId == GuideId ? FlipbookReference.DrRezo : form?.FlipbookRef, form?.noFlippers ?? []);
        Controller.SetScale((form as ActorSpecForm)?.flipbookScale ?? 1);
        StorySSHelper.Instance.SetFlipped(this);
        _flippedDefault = Controller.Flipped;
        SetLocalPosition(StorySSHelper.Instance.GetHomePosition(positionId));
        Controller.SetObjectTriggerRange(DefaultSensorRadius);
    }

    private void Walk(Vector2 way)
    {
        // A fast actor would otherwise step over its target and back for ever.
        var stride = Math.Min(_combatVelocity * _speed * (float)Time.StepLength, way.Length());
        _body.MoveTo(_body.Position + Vector2.Normalize(way) * stride);
        if (_flippable)
            Controller.SetFlipAngle(new Vector3(way, 0));
        if (_walkMotion.Length > 0)
            Controller.TryPlayMotion(_walkMotion, StoryUnitController.InitialPriority, loop: true);
        else
            Controller.PlayWalkMotion();
    }

    private void FinishMove()
    {
        var finished = _onMoveFinished;
        (_targetPosition, _targetObject, _onMoveFinished, _walkMotion) = (null, null, null, "");
        finished?.Invoke();
    }
}
