using System.Numerics;

namespace Orvane.Battles;

/// <summary>The state of the launch gesture.</summary>
public enum BattleState
{
    Waiting = 0,
    Dragging = 1,
    Tapped = 2,
}

/// <summary>The slingshot gesture: the player drags back anywhere on the screen, aims and releases to launch the selected cat.</summary>
internal sealed class LaunchGesture(Battle battle, UnitSpawner spawner, MaxSpawnAppearance maxSpawnNotice)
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

    private BattleState _state;
    private double _dragTime;

    private static double Now => Game.Current.Time.Real;

    private BattleEnergy Energy => battle.Energy;
    private bool CanAim => battle.IsPlay && (!battle.BattleTime.IsPause || battle.EnableArrowForcibly) && spawner.IsAlive();

    /// <summary>Converts a drag in screen points to a launch velocity of at most length 1, in the opposite direction.</summary>
    public static Vector2 GetNormalizedVelocityFromDrag(Vector2 drag)
    {
        var velocity = -drag / (Screen.Height * FullPull);
        return velocity.LengthSquared() > 1 ? Vector2.Normalize(velocity) : velocity;
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        var isOnField = pointer.Pressed?.Tag == Consts.DragAreaTag;
        if (isOnField && CanAim && _state != BattleState.Dragging && Energy.IsSpawnable(FuzzyTimeForStrike))
            _dragTime = Now;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!battle.IsPlay || !spawner.IsAlive())
            return;
        if (_state == BattleState.Waiting)
        {
            if (pointer.Position.Y >= pointer.PressPosition.Y && Now - _dragTime <= FlickInterval)
                return;
            _state = BattleState.Dragging;
        }

        var velocity = GetNormalizedVelocityFromDrag(pointer.Position - pointer.PressPosition);
        var strength = velocity.Length();
        spawner.SetAngle(MathF.Atan2(velocity.Y, velocity.X));
        spawner.SetNormalizedLength(strength);
        ShowStrength(strength);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!spawner.IsAlive())
            return;
        spawner.NormalizeScale();
        ShowStrength(0);

        var wasDragging = _state == BattleState.Dragging;
        _state = BattleState.Waiting;
        // A cancelled touch is not a release.
        if (!wasDragging || !CanAim || pointer.IsCancelled)
            return;
        var velocity = GetNormalizedVelocityFromDrag(pointer.Position - pointer.PressPosition);
        if (velocity.Length() < MinNormalizedVelocity || !Energy.IsSpawnable(FuzzyTimeForStrike))
            return;
        if (battle.UnitManager.PartyUnitCount > Consts.MaxPartySpawnCount)
            maxSpawnNotice.Show();
        else if (Energy.TryIncreaseMoney(-Energy.CurrentCharacter!.Status.cost))
            LaunchAfterCutIn(velocity);
    }

    private void ShowStrength(float strength)
    {
        var isEnough = strength >= MinNormalizedVelocity;
        spawner.Ball.Play(isEnough ? Ball.Rotate : Ball.Rest);
        spawner.Ball.SetDragEffect(isEnough);
        var excess = Math.Max(0, strength - MinNormalizedVelocity) / (1 - MinNormalizedVelocity);
        spawner.Ball.Object.LocalScale = new Vector3(float.Lerp(1, MaxMagnitudeBallPercent / 100, excess));
    }

    /// <summary>Launches a cat that has been paid for. A skill plays its cut-in first, unless another cut-in is playing.</summary>
    private void LaunchAfterCutIn(Vector2 velocity)
    {
        if (Energy.CurrentPartySkillIsReady && battle.PlaySkillCutIn(Energy.CurrentCharacterIndex, OnCutInFinished))
            battle.SetActiveOtherDuverePanels(false);
        else
            Launch(velocity);

        void OnCutInFinished()
        {
            battle.SetActiveOtherDuverePanels(true);
            Launch(velocity);
        }
    }

    private void Launch(Vector2 velocity)
    {
        var from = battle.GetUnitSpawnPosition(Netplay.Client.Me);
        var unit = PartyUnit.Create(
            Energy.CurrentCharacter!.SpecForm, new Vector2(from.X, from.Y), Energy.CurrentCharacterIndex, velocity,
            Energy.CurrentPartySkillIsReady);
        if (unit is null)
            return;
        spawner.Reload();
        EffectAssetManager.Instance?.CreateEffect("LaunchEffect.prefab", from);
        Energy.Voices.AnswerLaunch(Energy.CurrentCharacter);
        battle.OnStrike.Invoke(unit);
    }
}
