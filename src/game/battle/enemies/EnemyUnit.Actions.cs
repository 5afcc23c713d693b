namespace Orvane.Battles;

public partial class EnemyUnit
{
    private ActionPattern[]? _validActionPatterns;
    private ActionPattern[]? _sortedActionPatterns;
    private GameObject? _barrier;

    /// <summary>What the enemy does now.</summary>
    private ActionPattern? _executingActionPattern;

    /// <summary>What it does right after that.</summary>
    private ActionPattern? _continuousActionPattern;

    public IReadOnlyList<ActionPattern> ValidActionPatterns => _validActionPatterns ??= Enemy.CalculateValidActionPatterns(this);

    public bool ExecuteActionPattern(ActionPattern pattern)
    {
        var isWaitingMotion = _continuousActionPattern is null;
        if (!pattern.Execute(isWaitingMotion))
            return false;
        UnitNetplayController.TellBegin(pattern, isWaitingMotion);
        _executingActionPattern = pattern;
        _continuousActionPattern = pattern.Form.Continuously is { } next ? pattern.Clone(next) : null;
        if (_continuousActionPattern is null)
        {
            Freeze(Status.combatAttackInterval);
            ResetSortedActionPatterns();
        }
        return true;
    }

    public void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished)
    {
        if (IsMine)
            Controller.PlaySpecialMotion(pattern.MotionName, _ => LaunchShotsNoMotion(launchers, pattern, property), finished);
    }

    public void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property) =>
        UnitNetplayController.LaunchShots([.. launchers.OfType<ShotLauncherForm>()], pattern.Value, property);

    public GameObject? CreateBarrier(float radius)
    {
        if (RootObject.GetAsset<Battle, Template>("BarrierPrefab") is not { } template)
            return null;
        _barrier = Controller.CreateInstance(template);
        _barrier.Position = Controller.PivotPosition;
        _barrier.Get<Barrier>()!.Setup(radius);
        return _barrier;
    }

    /// <summary>In another player's game: the enemy is busy, or is not any more.</summary>
    internal void Follow(int registedId) => _executingActionPattern = ValidActionPatterns.ElementAtOrDefault(registedId);

    /// <summary>What was done less often comes first, then what the enemy prefers.</summary>
    private void ResetSortedActionPatterns() =>
        _sortedActionPatterns = [.. ValidActionPatterns.OrderBy(static pattern => pattern.ExecutedCount).ThenBy(static pattern => pattern.RegistedId)];

    /// <summary>Goes on with what the enemy does, or finds something to do.</summary>
    /// <returns>Whether it is busy with that.</returns>
    private bool ExecuteActionPattern()
    {
        if (!IsMine)
            return _executingActionPattern is not null;
        if (_executingActionPattern is { } executing)
        {
            if (executing.IsExecuting)
                return true;
            UnitNetplayController.TellEnd(executing);
            if (_continuousActionPattern is { } next && ExecuteActionPattern(next))
                return true;
            _executingActionPattern = _continuousActionPattern = null;
        }

        if (_sortedActionPatterns is null)
            ResetSortedActionPatterns();
        foreach (var pattern in _sortedActionPatterns!)
        {
            if (pattern.CanSelect() && ExecuteActionPattern(pattern))
                return true;
        }
        return false;
    }
}
