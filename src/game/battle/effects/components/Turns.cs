using System.Numerics;

namespace Orvane;

/// <summary>Copies the camera's rotation to its object, once or every frame.</summary>
public sealed class Billboard : Component
{
    private readonly bool _continuous;
    private Camera? _targetCamera;

    public void Execute()
    {
        if (!_targetCamera.IsAlive())
            _targetCamera = Camera.Main;
        if (_targetCamera is not null)
            Object.Rotation = _targetCamera.Object.Rotation;
    }

    protected override void OnFirstFrame()
    {
        if (_continuous)
            return;
        Execute();
        IsEnabled = false;
    }

    protected override void OnLate()
    {
        if (_continuous)
            Execute();
    }
}

/// <summary>Keeps its object level by undoing its rotation around the parent or another target.</summary>
public sealed class HolizonalObject : Component
{
    private GameObject? _target;

    protected override void OnCreated() => _target ??= Object.Parent;

    protected override void OnLate()
    {
        var back = Quaternion.Inverse(ZRotation.Extract(Object.Rotation));
        var center = _target!.Position;
        Object.Position = center + Vector3.Transform(Object.Position - center, back);
        Object.Rotation = back * Object.Rotation;
    }
}

/// <summary>Rotates its object to point along its body's velocity.</summary>
public sealed class VelocityRotation : Component
{
    /// <summary>The direction of the unrotated object in degrees; 90 is up.</summary>
    private readonly float _initialAngle = 90;
    private Body? _rigidbody;

    protected override void OnFrame()
    {
        if (!_rigidbody.IsAlive())
            _rigidbody = Object.InParents<Body>();
        if (_rigidbody is { Velocity: var velocity })
            Object.Rotation = ZRotation.FromDegrees(float.RadiansToDegrees(MathF.Atan2(velocity.Y, velocity.X)) - _initialAngle);
    }
}

public sealed class RandomRotation : Component
{
    protected override void OnCreated()
    {
        // Four normally distributed components give a uniformly distributed rotation.
        var random = Game.Random;
        Object.Rotation = Quaternion.Normalize(new Quaternion(Normal(), Normal(), Normal(), Normal()));

        float Normal() => MathF.Sqrt(-2 * MathF.Log(1 - random.NextSingle())) * MathF.Cos(MathF.Tau * random.NextSingle());
    }
}

/// <summary>Rotates its object at a constant speed.</summary>
public sealed class RotateObject : Component
{
    /// <summary>Degrees per second.</summary>
    public float speed;

    private double _startedTime;
    private bool _isShow;

    public void Show() => _isShow = true;

    public void Hide() => _isShow = false;

    protected override void OnFirstFrame() => _startedTime = Time.Game;

    protected override void OnFrame() => Object.Rotation = ZRotation.FromDegrees((float)((Time.Game - _startedTime) * speed));
}

internal static class ZRotation
{
    public static Quaternion FromDegrees(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));

    /// <summary>The component of a rotation around the z axis.</summary>
    public static Quaternion Extract(Quaternion turn) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 2 * MathF.Atan2(turn.Z, turn.W));
}
