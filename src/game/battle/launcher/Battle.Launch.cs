using System.Numerics;

namespace Orvane.Battles;

/// <summary>The state of the launch gesture.</summary>
public enum BattleState
{
    Waiting = 0,
    Dragging = 1,
    Tapped = 2,
}

// The player drags back anywhere on the screen, aims and releases.
public sealed partial class Battle : IDragBegin, IDrag, IDragEnd
{
    /// <summary>The minimum pull strength for a launch.</summary>
    private const float MinNormalizedVelocity = 0.3f;

    /// <summary>Seconds by which a launch may precede its cool-down or its money.</summary>
    private const float FuzzyTimeForStrike = 0.25f;

    /// <summary>An upward drag within this many seconds is a flick and does not start aiming.</summary>
    private const double FlickInterval = 0.3;

    /// <summary>The ball's size at full pull.</summary>
    private const float MaxMagnitudeBallPercent = 80;

    /// <summary>The drag length for full strength, as a fraction of the screen height.</summary>
    private const float FullPull = 1 / 7f;

    private BattleState state;
    private double _dragTime;

    void IDragBegin.OnDragBegin(PointerEvent pointer) => OnBeginDrag(pointer);
    void IDrag.OnDrag(PointerEvent pointer) => OnDrag(pointer);
    void IDragEnd.OnDragEnd(PointerEvent pointer) => OnEndDrag(pointer);

    /// <summary>Converts a drag in screen points to a launch velocity of at most length 1, in the opposite direction.</summary>
    public static Vector2 GetNormalizedVelocityFromDrag(Vector2 drag)
    {
        var velocity = -drag / (Screen.Height * FullPull);
        return velocity.LengthSquared() > 1 ? Vector2.Normalize(velocity) : velocity;
    }

    private bool CanAim => _started && !_over && (!_battleTime.IsPause || EnableArrowForcibly) && _unitSpawner.IsAlive();

    private void OnBeginDrag(PointerEvent pointer)
    {
        if (CanAim && state != BattleState.Dragging && energy.IsSpawnable(FuzzyTimeForStrike) && pointer.Pressed?.Tag == Consts.DragAreaTag)
            _dragTime = Time.Real;
    }

    private void OnDrag(PointerEvent pointer)
    {
        if (!_started || _over || !_unitSpawner.IsAlive())
            return;
        if (state == BattleState.Waiting)
        {
            if (pointer.Position.Y >= pointer.PressPosition.Y && Time.Real - _dragTime <= FlickInterval)
                return;
            state = BattleState.Dragging;
        }

        var velocity = GetNormalizedVelocityFromDrag(pointer.Position - pointer.PressPosition);
        var strength = velocity.Length();
        _unitSpawner.SetAngle(MathF.Atan2(velocity.Y, velocity.X));
        _unitSpawner.SetNormalizedLength(strength);
        var isEnough = strength >= MinNormalizedVelocity;
        _unitSpawner.Ball.Play(isEnough ? Ball.Rotate : Ball.Rest);
        _unitSpawner.Ball.SetDragEffect(isEnough);
        var shrinking = Math.Max(0, strength - MinNormalizedVelocity) / (1 - MinNormalizedVelocity) * (100 - MaxMagnitudeBallPercent) / 100;
        _unitSpawner.Ball.Object.LocalScale = new Vector3(1 - shrinking);
    }

    private void OnEndDrag(PointerEvent pointer)
    {
        if (!_unitSpawner.IsAlive())
            return;
        _unitSpawner.NormalizeScale();
        _unitSpawner.Ball.Object.LocalScale = Vector3.One;
        _unitSpawner.Ball.Play(Ball.Rest);
        _unitSpawner.Ball.SetDragEffect(false);

        var wasDragging = state == BattleState.Dragging;
        state = BattleState.Waiting;
        // A cancelled touch is not a release.
        if (!wasDragging || !CanAim || pointer.IsCancelled)
            return;
        var velocity = GetNormalizedVelocityFromDrag(pointer.Position - pointer.PressPosition);
        if (velocity.Length() < MinNormalizedVelocity || !energy.IsSpawnable(FuzzyTimeForStrike))
            return;
        if (unitManager.PartyUnitCount > Consts.MaxPartySpawnCount)
            _maxSpawnAppearance.Show();
        else if (energy.TryIncreaseMoney(-energy.CurrentCharacter!.Status.cost))
            Pay(velocity);
    }

    /// <summary>Launches a cat that has been paid for. A skill plays its cut-in first, unless another cut-in is playing.</summary>
    private void Pay(Vector2 velocity)
    {
        if (!energy.CurrentPartySkillIsReady)
        {
            Launch(velocity);
            return;
        }
        SetActiveOtherDuverePanels(false);
        if (!PlaySkillCutIn(energy.CurrentCharacterIndex, GoOn))
            GoOn();

        void GoOn()
        {
            SetActiveOtherDuverePanels(true);
            Launch(velocity);
        }
    }

    private void Launch(Vector2 velocity)
    {
        var from = GetUnitSpawnPosition(Netplay.Client.Me);
        var unit = PartyUnit.Create(
            energy.CurrentCharacter!.SpecForm, new Vector2(from.X, from.Y),
            energy.CurrentCharacterIndex, velocity, energy.CurrentPartySkillIsReady);
        if (unit is null)
            return;
        _unitSpawner!.Reload();
        EffectAssetManager.Instance?.CreateEffect("LaunchEffect.prefab", from);
        unitManager.OnStrike.Invoke(unit);
    }
}
