/*
 * Keeps an object's local position, rotation and scale, and derives its world transform from them
 * and its ancestors. A change to a local value goes through MarkMoved, which flags the object and
 * its descendants. The World getter rebuilds a flagged matrix on the next read, pulling in the
 * parent's matrix first. World-space setters convert into the parent's space and then assign the
 * local properties, so they invalidate the cache the same way.
 */
using System.Numerics;

namespace Orvane.Engine;

public sealed partial class GameObject
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    /// <summary>
    /// True while _world is stale. Whenever it is true here, it is true for all descendants too,
    /// and MarkMoved relies on that.
    /// </summary>
    private bool _isMoved = true;

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value)
                return;
            _localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value)
                return;
            _localRotation = value;
            MarkMoved();
        }
    }

    /// <summary>An axis may be 0; a negative x mirrors.</summary>
    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value)
                return;
            _localScale = value;
            MarkMoved();
        }
    }

    /// <summary>The rotation around the z axis, in degrees, counter-clockwise.</summary>
    public float LocalAngle
    {
        // Reads only z and w, so a tilt around x or y is not reported. The result can differ from
        // the assigned angle by a multiple of 720: 450 reads back as about -270.
        get => float.RadiansToDegrees(2 * MathF.Atan2(_localRotation.Z, _localRotation.W));
        set => LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(value));
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? _localRotation : Parent.Rotation * _localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The product of the local scales of this object and all its ancestors.</summary>
    public Vector3 Scale => Parent is null ? _localScale : Parent.Scale * _localScale;

    /// <summary>The local-to-world transform.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (_isMoved)
            {
                _world = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
                _world.Translation = _localPosition;
                // Vectors are rows here, so the parent's matrix goes on the right. Reading
                // Parent.World also refreshes every stale ancestor, so a fresh object never has a
                // stale parent.
                if (Parent is not null)
                    _world *= Parent.World;
                _isMoved = false;
            }
            return _world;
        }
    }

    /// <summary>The layout rectangle of a user-interface object, or null for a world object.</summary>
    public Rectangle? Rectangle { get; private set; }

    /// <summary>
    /// Null until the first Graphic is attached; after the last is detached, an empty list remains.
    /// </summary>
    internal List<Graphic>? Graphics { get; private set; }
    internal Camera? Camera { get; private set; }
    internal Mask? Mask { get; private set; }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    /// <summary>Converts a world point to local space. An axis with scale 0 gives 0.</summary>
    public Vector3 ToLocal(Vector3 world)
    {
        if (Matrix4x4.Invert(World, out var inverse))
            return Vector3.Transform(world, inverse);

        // A zero scale leaves the matrix without an inverse, so position, rotation and scale are
        // undone one by one. An offset of (6, 5, 1) with scale (2, 0, 1) gives (3, 0, 1).
        var offset = Vector3.Transform(world - Position, Quaternion.Inverse(Rotation));
        var scale = Scale;
        return new Vector3(Divide(offset.X, scale.X), Divide(offset.Y, scale.Y), Divide(offset.Z, scale.Z));

        static float Divide(float value, float by) => by == 0 ? 0 : value / by;
    }

    private void SetWorldTransform(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // SetParent calls this after assigning Parent, with values read under the old one. World
        // scale 6 under a parent scale of 2 becomes local 3.
        var above = Parent!.Scale;
        LocalScale = new Vector3(Divide(scale.X, above.X), Divide(scale.Y, above.Y), Divide(scale.Z, above.Z));
        Rotation = rotation;
        Position = position;

        // Under a flattened axis no local scale can restore the world value, so 1 is used.
        static float Divide(float value, float by) => by == 0 ? 1 : value / by;
    }

    private void MarkMoved()
    {
        // The descendants are already flagged, so repeated moves between two reads of World cost
        // no further tree walk.
        if (_isMoved)
            return;
        _isMoved = true;
        foreach (var child in _children)
            child.MarkMoved();
    }
}
