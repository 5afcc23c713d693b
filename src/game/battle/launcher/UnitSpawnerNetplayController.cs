/*
 * Write compares the launcher's current values with those last sent and emits a header of bit
 * flags followed by the changed values alone. Read walks the flags in the same order to hand each
 * value to Apply, so the flags, the served values and the list built in Write must keep one order.
 * Received values take effect at once, except rotation: Read and Apply store the two ends of a
 * turn, and OnStep blends between them as the clock progresses.
 */
using System.Numerics;
using Orvane.Netplays;

namespace Orvane.Battles;

/// <summary>Replicates a launcher's position, aim and gauge, and destroys the launcher when its player leaves.</summary>
public sealed class UnitSpawnerNetplayController : NetplayBehaviour, INetplayStream
{
    /// <summary>The squared distance from which a position counts as changed.</summary>
    private const float MinSquaredDistance = 1e-10f;
    /// <summary>
    /// For unit quaternions the dot product is the cosine of half the angle between them, so this
    /// limit ignores turns of up to about 0.16 degrees.
    /// </summary>
    private const float SameRotation = 0.999999f;

    /// <summary>The values last sent, in the order of the flags.</summary>
    private readonly object?[] _served = [Vector3.Zero, default(Quaternion), Vector3.Zero, 0f, -1, -1, false, null];

    private readonly StreamClock _clock = new();
    private UnitSpawner? _unitSpawner;
    /// <summary>
    /// Taken from the displayed arrow, not the previous target, so that an update arriving in
    /// mid-turn causes no jump.
    /// </summary>
    private Quaternion _rotationWhenReceived = Quaternion.Identity;
    private Quaternion _receivedRotation = Quaternion.Identity;

    /// <summary>Marks the values present in an update; they follow the header in this order.</summary>
    [Flags]
    public enum HeaderFlags
    {
        Position = 1,
        Rotation = 2,
        Scale = 4,
        Progress = 8,
        CurrentSlot = 16,
        PlayerId = 32,
        ActiveArrow = 64,
        MultiUserNumPosition = 128,
    }

    public UnitSpawner UnitSpawner => _unitSpawner ??= Object.Get<UnitSpawner>()!;

    object?[]? INetplayStream.Write()
    {
        var spawner = UnitSpawner;
        // The player number moves only during the opening animation.
        var number = spawner.InvalidMultiUserNumPosition ? null : spawner.MultiUserNum?.Object.Position;
        object?[] present =
        [
            Object.Position, spawner.Arrow.Rotation, spawner.Arrow.LocalScale, spawner.GaugeValue,
            spawner.CurrentSlot, spawner.PlayerId, spawner.IsActiveArrow, number,
        ];
        var header = 0;
        List<object?> values = [header];
        for (var i = 0; i < present.Length; i++)
        {
            // A null value is skipped and its served entry kept. The served rotation starts as all
            // zeros, whose dot product with anything is 0, so the first write includes the
            // rotation.
            if (present[i] is null || !HasChanged(_served[i], present[i]))
                continue;
            // Stored only when sent, so slow drift adds up against the last sent value until it
            // passes the threshold.
            _served[i] = present[i];
            // If only scale and gauge changed, bits 2 and 3 give 4 + 8 = 12, and the update is 12,
            // scale, gauge.
            header |= 1 << i;
            values.Add(present[i]);
        }
        // The list holds a boxed copy of the initial 0, so the finished header must be written
        // back.
        values[0] = header;
        return header == 0 ? null : [.. values];
    }

    void INetplayStream.Read(object?[] values, double time)
    {
        // One value must follow per set bit: a header of 12 requires a length of 3.
        if (!Battle.HasInstance || values is not [int header, ..] || values.Length != 1 + BitOperations.PopCount((uint)header))
            return;
        _clock.Receive(time);
        _rotationWhenReceived = UnitSpawner.Arrow.Rotation;
        var next = 1;
        foreach (var flag in Enum.GetValues<HeaderFlags>())
        {
            if (((HeaderFlags)header & flag) != 0)
                Apply(flag, values[next++]);
        }
    }

    protected override void OnCreated() => NetplayView.Observe(this);

    protected override void OnStep()
    {
        if (!NetplayView.IsOwnerActive)
            Object.Destroy();
        // The owner's arrow follows the local gesture; blending here would overwrite it.
        if (!_clock.HasRecord || NetplayView.IsMine)
            return;
        var part = _clock.Progress;
        var direction = Vector3.Transform(Vector3.UnitX, Quaternion.Lerp(_rotationWhenReceived, _receivedRotation, part));
        UnitSpawner.SetAngle(MathF.Atan2(direction.Y, direction.X));
    }

    private static bool HasChanged(object? served, object? present) => (served, present) switch
    {
        (Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) >= MinSquaredDistance,
        (Quaternion a, Quaternion b) => Quaternion.Dot(a, b) <= SameRotation,
        _ => !Equals(served, present),
    };

    /// <summary>Applies a received value, ignoring one that is invalid or of the wrong type.</summary>
    private void Apply(HeaderFlags flag, object? value)
    {
        switch (flag, value)
        {
            case (HeaderFlags.Position, Vector3 position) when float.IsFinite(position.LengthSquared()):
                Object.Position = position;
                break;
            // A zero, infinite or NaN length cannot be normalized to a rotation.
            case (HeaderFlags.Rotation, Quaternion rotation) when float.IsNormal(rotation.LengthSquared()):
                _receivedRotation = Quaternion.Normalize(rotation);
                break;
            case (HeaderFlags.Scale, Vector3 scale) when float.IsFinite(scale.LengthSquared()):
                UnitSpawner.Arrow.LocalScale = scale;
                break;
            case (HeaderFlags.Progress, float progress):
                UnitSpawner.GaugeValue = Math.Clamp(progress, 0, 1);
                break;
            case (HeaderFlags.CurrentSlot, int slot):
                UnitSpawner.CurrentSlot = slot;
                break;
            // Accepts only the id of the view's owner, so an update cannot assign the launcher to
            // another player.
            case (HeaderFlags.PlayerId, int id) when id == NetplayView.OwnerId:
                UnitSpawner.PlayerId = id;
                break;
            case (HeaderFlags.ActiveArrow, bool isActive):
                UnitSpawner.ShowArrow(isActive);
                break;
            case (HeaderFlags.MultiUserNumPosition, Vector3 position) when float.IsFinite(position.LengthSquared()):
                if (UnitSpawner.MultiUserNum.IsAlive())
                    UnitSpawner.MultiUserNum.Object.Position = position;
                break;
        }
    }
}
