using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.ScenarioActions;

/// <summary>Watches what the player does, and continues at another action after a failure.</summary>
public abstract class JudgeAction : ScenarioActionForm
{
    [RefersTo(typeof(ScenarioActionForm))]
    public readonly int failedActionId;

    [NotSaved]
    protected bool isFailed;

    public override int NextScenarioId => isFailed ? failedActionId : nextScenarioId;

    protected static Battle Battle => Battle.Instance;
    protected static bool IsBattleLost => Battle is { IsGameOver: true, IsSuccess: false };
}

/// <summary>Succeeds when the wave is cleared or the battle is won.</summary>
public sealed class JudgeClear : JudgeAction
{
    public override IEnumerator<Wait> ExecuteRoutine()
    {
        isFailed = false;
        if (!Battle.HasInstance)
            yield break;
        var waveIdx = Battle.WaveManager.WaveIndex;
        yield return Wait.Until(() => IsCleared() || IsBattleLost || IsTimeout);
        isFailed = !IsCleared();

        bool IsCleared() => Battle.WaveManager.WaveIndex > waveIdx || Battle.IsSuccess;
    }
}

public sealed class JudgeDestroyEnemy : JudgeAction
{
    private readonly int _instanceId;

    /// <summary>Fail as soon as a strike ends.</summary>
    private readonly bool _onlyStrike;

    private readonly bool _useAceShot;

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var (battle, hasLanded) = (Battle, false);
        Action<Unit> onLanded = _ => hasLanded = _onlyStrike;
        battle.OnFinishedStrike.Add(onLanded);
        PartyUnit.UseAceShot = _useAceShot;
        try
        {
            while (!(isFailed = hasLanded || IsBattleLost || IsTimeout) && battle.UnitManager.FindEnemy(_instanceId) is not null)
                yield return Wait.Frame;
        }
        finally
        {
            battle.OnFinishedStrike.Remove(onLanded);
            PartyUnit.UseAceShot = false;
        }
    }
}

/// <summary>Succeeds if the slot's cat has landed and is fighting.</summary>
public sealed class JudgeFinishedStrike : JudgeAction
{
    private readonly int _slotId;

    protected override void Execute() => isFailed = Battle.UnitManager.FindParty(_slotId) is not { State: UnitStateType.Combat };
}

/// <summary>Succeeds if magic is cast before the strike ends. A <see cref="WaitingMagic"/> must come first.</summary>
public sealed class JudgeMagic : JudgeAction
{
    private static ScenarioState State => ScenarioState.Current;

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        while (!(isFailed = State.FinishedStrike || IsTimeout) && !State.LaunchedMagic)
            yield return Wait.Frame;
        Battle.OnFinishedStrike.Remove(OnFinishedStrike);
        Battle.OnLaunchedMagic.Remove(OnLaunchedMagic);
    }

    internal static void Listen()
    {
        State.LaunchedMagic = State.FinishedStrike = false;
        Battle.OnFinishedStrike.Add(OnFinishedStrike);
        Battle.OnLaunchedMagic.Add(OnLaunchedMagic);
    }

    private static void OnFinishedStrike(Unit unit) => State.FinishedStrike = true;

    private static void OnLaunchedMagic(Unit unit) => State.LaunchedMagic = true;
}

/// <summary>Succeeds if the flying cat touches an enemy before it lands.</summary>
public sealed class JudgeStrike : JudgeAction
{
    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var battle = Battle;
        bool? hasHit = null;
        Action<Collider> onHit = other => hasHit = other.Object.Layer == Consts.EnemyLayer ? true : hasHit;
        Action<Unit> onLanded = _ => hasHit = false;
        PartyUnit.onHitCollider.Add(onHit);
        battle.OnFinishedStrike.Add(onLanded);
        try
        {
            yield return Wait.Until(() => hasHit is not null || IsTimeout);
            isFailed = hasHit != true || IsTimeout;
        }
        finally
        {
            PartyUnit.onHitCollider.Remove(onHit);
            battle.OnFinishedStrike.Remove(onLanded);
        }
    }
}

/// <summary>Succeeds if the latest <see cref="WaitingTapBeam"/> ended with a tap.</summary>
public sealed class JudgeTapBeam : JudgeAction
{
    protected override void Execute() => isFailed = !ScenarioState.Current.TappedBeam;
}
