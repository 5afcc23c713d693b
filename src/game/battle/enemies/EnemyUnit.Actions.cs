/*
 * Chooses and runs an enemy's action patterns on the owning client, while other clients only hold
 * the pattern last reported to them. The parameterless ExecuteActionPattern waits for the
 * executing pattern, then tries its chained successor, then the first selectable one in sorted
 * order. The overload with a parameter starts a pattern, reports it and prepares the next link of
 * the chain.
 */
namespace Orvane.Battles;

public partial class EnemyUnit
{
    private ActionPattern[]? _validActionPatterns;
    private ActionPattern[]? _sortedActionPatterns;
    private GameObject? _barrier;

    private ActionPattern? _executingActionPattern;

    /// <summary>The pattern chained after the executing one, or null.</summary>
    private ActionPattern? _continuousActionPattern;

    /// <summary>
    /// Built on first use and then kept. SetRemoteActionPattern uses a RegistedId as an index here,
    /// so the order must match those ids.
    /// </summary>
    public IReadOnlyList<ActionPattern> ValidActionPatterns => _validActionPatterns ??= Enemy.CalculateValidActionPatterns(this);

    public bool ExecuteActionPattern(ActionPattern pattern)
    {
        // Must be read before the field is replaced below: it is false when this pattern is itself
        // the chained one.
        var isWaitingMotion = _continuousActionPattern is null;
        if (!pattern.Execute(isWaitingMotion))
            return false;
        UnitNetplayController.SendActionStarted(pattern, isWaitingMotion);
        _executingActionPattern = pattern;
        _continuousActionPattern = pattern.Form.Continuously is { } next ? pattern.Clone(next) : null;
        // Only the last link of a chain freezes the enemy and re-sorts, so chained patterns follow
        // without that interval.
        if (_continuousActionPattern is null)
        {
            FreezeAfterCombatAttack();
            ResetSortedActionPatterns();
        }
        return true;
    }

    /// <summary>
    /// On a client that does not own the enemy, nothing plays and finished is not called.
    /// </summary>
    public void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished)
    {
        if (IsMine)
            Controller.PlaySpecialMotion(pattern.MotionName, _ => LaunchShotsNoMotion(launchers, pattern, property), finished);
    }

    public void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property) =>
        UnitNetplayController.LaunchShots([.. launchers.OfType<ShotLauncherForm>()], pattern.Value, property);

    public void FreezeAfterCombatAttack() => Freeze(Status.combatAttackInterval);

    public GameObject? CreateBarrier(float radius)
    {
        if (RootObject.GetAsset<Battle, Template>("BarrierPrefab") is not { } template)
            return null;
        _barrier = Controller.CreateInstance(template);
        _barrier.Position = Controller.PivotPosition;
        _barrier.Get<Barrier>()!.Setup(radius);
        return _barrier;
    }

    /// <summary>Mirrors the owner's executing pattern on another client; -1 clears it.</summary>
    internal void SetRemoteActionPattern(int registedId) => _executingActionPattern = ValidActionPatterns.ElementAtOrDefault(registedId);

    /// <summary>Sorts the patterns by how often they were executed, then by their order in the record.</summary>
    private void ResetSortedActionPatterns() =>
        _sortedActionPatterns =
            [.. ValidActionPatterns.OrderBy(static pattern => pattern.ExecutedCount).ThenBy(static pattern => pattern.RegistedId)];

    /// <summary>Continues the executing pattern or starts a new one.</summary>
    /// <returns>Whether a pattern is executing.</returns>
    private bool ExecuteActionPattern()
    {
        if (!IsMine)
            return _executingActionPattern is not null;
        if (_executingActionPattern is { } executing)
        {
            if (executing.IsExecuting)
                return true;
            UnitNetplayController.FinishActionPattern(executing);
            if (_continuousActionPattern is { } next && ExecuteActionPattern(next))
                return true;
            // Clearing the chain too makes the next pattern start with isWaitingMotion true when
            // the successor could not execute.
            _executingActionPattern = _continuousActionPattern = null;
        }

        if (_sortedActionPatterns is null)
            ResetSortedActionPatterns();
        // With executed counts 2, 0, 1 for ids 0, 1, 2 at the last sort, the patterns are tried as
        // 1, 2, 0.
        foreach (var pattern in _sortedActionPatterns!)
        {
            if (pattern.CanSelect() && ExecuteActionPattern(pattern))
                return true;
        }
        return false;
    }
}
