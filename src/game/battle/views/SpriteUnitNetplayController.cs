/*
 * Sends changes in a unit's movement from the owner and applies them on the other clients. Write
 * compares the unit with the values last sent and emits a header of flags followed by the changed
 * values alone. Read has Record check such an array as a whole before anything on the unit is
 * touched, and a value left out keeps its earlier setting. Between records, OnStep blends
 * non-owned units from the pose they had on receipt toward the received one.
 */
using System.Numerics;
using Orvane.Netplays;

namespace Orvane.Battles;

/// <summary>
/// Replicates a unit's movement from its owner. A flying unit is simulated locally and corrected by each update; a unit in combat
/// is interpolated between updates.
/// </summary>
public class SpriteUnitNetplayController : UnitNetplayController, INetplayStream
{
    /// <summary>The smallest squared difference that counts as a change.</summary>
    private const float MinSquaredChange = 1e-10f;
    /// <summary>
    /// The dot product of two unit quaternions is the cosine of half the angle between them, so
    /// this equals a turn of about 0.16 degrees. Smaller turns are not sent.
    /// </summary>
    private const float SameRotation = 0.999999f;

    private readonly StreamClock _clock = new();
    /// <summary>
    /// The served fields change only when a value is sent, so slow drift adds up against the last
    /// sent value until it passes the threshold.
    /// </summary>
    private UnitStateType _servedState;
    private Vector2 _servedPosition;
    private bool _servedFlipState;
    private Quaternion _servedRotation;
    private Vector2 _servedVelcoity;
    private float _servedDrag;

    private Quaternion _rotationWhenReceived = Quaternion.Identity;
    private Vector2 _positionWhenReceived;
    private Quaternion _receivedRotation = Quaternion.Identity;
    private Vector2 _receivedPosition;
    private UnitStateType _receivedState;

    /// <summary>Says which values a record holds; they follow it in this order.</summary>
    [Flags]
    public enum HeaderFlags
    {
        /// <summary>
        /// Record.From walks the flags in ascending order, so Write must add values in that same
        /// order. Header 9, for instance, means Position and Velocity: [9, position, velocity].
        /// </summary>
        Position = 1,
        Rotation = 2,
        FlipState = 4,
        Velocity = 8,
        Drag = 16,
        State = 32,
    }

    private Body Body => Unit.Body;

    object?[]? INetplayStream.Write()
    {
        HeaderFlags header = 0;
        List<object?> values = [0];
        Serve(HeaderFlags.Position, Vector2.DistanceSquared(Body.Position, _servedPosition) >= MinSquaredChange,
            ref _servedPosition, Body.Position);
        Serve(HeaderFlags.Rotation, Quaternion.Dot(Object.Rotation, _servedRotation) <= SameRotation, ref _servedRotation, Object.Rotation);
        // A form that cannot flip is compared with its own served value, so its flag is never set.
        var isFlipped = Unit.Form is { flippable: true } ? Unit.Controller.Flipped : _servedFlipState;
        Serve(HeaderFlags.FlipState, isFlipped != _servedFlipState, ref _servedFlipState, isFlipped);
        var flies = Unit.State == UnitStateType.Strike;
        Serve(
            HeaderFlags.Velocity, flies && Vector2.DistanceSquared(Body.Velocity, _servedVelcoity) >= MinSquaredChange,
            ref _servedVelcoity, Body.Velocity);
        Serve(HeaderFlags.Drag, Body.Drag != _servedDrag, ref _servedDrag, Body.Drag);
        // Handled apart from Serve because the state travels as an int, the type that Record.Take
        // expects.
        if (Unit.State != _servedState)
        {
            _servedState = Unit.State;
            header |= HeaderFlags.State;
            values.Add((int)_servedState);
        }
        values[0] = (int)header;
        return header == 0 ? null : [.. values];

        void Serve<T>(HeaderFlags flag, bool hasChanged, ref T served, T value)
        {
            if (!hasChanged)
                return;
            served = value;
            header |= flag;
            values.Add(value);
        }
    }

    void INetplayStream.Read(object?[] values, double time)
    {
        // A rejected record leaves the clock, the pose and the received values as they were.
        if (Record.From(values) is not { } record)
            return;
        _clock.Receive(time);
        _rotationWhenReceived = Object.Rotation;
        _positionWhenReceived = Body.Position;

        if (record.Position is { } position)
        {
            _receivedPosition = position;
            // Pulls the simulated body halfway to the owner's: 10 here and 14 there gives 12. The
            // state tested comes from earlier records, since this record's own state is stored
            // last.
            if (_receivedState == UnitStateType.Strike)
                Body.Position = Vector2.Lerp(Body.Position, position, 0.5f);
        }
        _receivedRotation = record.Rotation ?? _receivedRotation;
        if (record.IsFlipped is { } isFlipped && Unit.Form is { flippable: true })
            Unit.Controller.Flip(isFlipped);
        Body.Velocity = record.Velocity ?? Body.Velocity;
        Body.Drag = record.Drag ?? Body.Drag;
        _receivedState = record.State ?? _receivedState;
    }

    protected override void OnCreated() => NetplayView.Observe(this);

    protected override void OnStep()
    {
        // Before the first record the received pose holds only defaults, which the unit must not
        // be blended toward.
        if (!_clock.HasRecord || NetplayView.IsMine)
            return;
        var part = _clock.Progress;
        // Blends from the fixed pose at receipt, not the current one, so movement stays
        // proportional to progress: from 0 to 8, a progress of 0.25 gives 2.
        if (_receivedState == UnitStateType.Combat)
            Body.Position = Vector2.Lerp(_positionWhenReceived, _receivedPosition, part);
        Object.Rotation = Quaternion.Lerp(_rotationWhenReceived, _receivedRotation, part);
    }

    /// <summary>One movement update from the owner.</summary>
    private sealed record Record
    {
        public Vector2? Position { get; private set; }
        public Quaternion? Rotation { get; private set; }
        public bool? IsFlipped { get; private set; }
        public Vector2? Velocity { get; private set; }
        public float? Drag { get; private set; }
        public UnitStateType? State { get; private set; }

        /// <summary>Null when the values do not match their header or are not valid numbers for a body.</summary>
        public static Record? From(object?[] values)
        {
            if (values is not [int header, ..])
                return null;
            var record = new Record();
            var next = 1;
            foreach (var flag in Enum.GetValues<HeaderFlags>())
            {
                // The length test comes first so that a header promising more values than arrived
                // fails instead of reading past the end. The check after the loop rejects surplus
                // values.
                if (((HeaderFlags)header & flag) != 0 && (next == values.Length || !record.Take(flag, values[next++])))
                    return null;
            }
            return next == values.Length ? record : null;
        }

        private bool Take(HeaderFlags flag, object? value)
        {
            switch (flag, value)
            {
                case (HeaderFlags.Position, Vector2 position) when float.IsFinite(position.LengthSquared()):
                    Position = position;
                    return true;
                // IsNormal also rules out a zero or subnormal length, which Normalize would divide
                // by.
                case (HeaderFlags.Rotation, Quaternion rotation) when float.IsNormal(rotation.LengthSquared()):
                    Rotation = Quaternion.Normalize(rotation);
                    return true;
                case (HeaderFlags.FlipState, bool isFlipped):
                    IsFlipped = isFlipped;
                    return true;
                case (HeaderFlags.Velocity, Vector2 velocity) when float.IsFinite(velocity.LengthSquared()):
                    Velocity = velocity;
                    return true;
                case (HeaderFlags.Drag, float drag and >= 0) when float.IsFinite(drag):
                    Drag = drag;
                    return true;
                case (HeaderFlags.State, int state) when Enum.IsDefined((UnitStateType)state):
                    State = (UnitStateType)state;
                    return true;
                default:
                    return false;
            }
        }
    }
}
