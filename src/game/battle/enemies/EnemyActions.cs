namespace Orvane.Battles;

/// <summary>Selects and runs an enemy's action patterns. The owner decides; the other clients mirror which pattern is executing.</summary>
internal sealed class EnemyActions(EnemyUnit enemy)
{
    private ActionPattern[]? _validActionPatterns;
    private ActionPattern[]? _sortedActionPatterns;

    private ActionPattern? _executingActionPattern;

    /// <summary>The pattern chained after the executing one, or null.</summary>
    private ActionPattern? _continuousActionPattern;

    public IReadOnlyList<ActionPattern> ValidActionPatterns => _validActionPatterns ??= enemy.Enemy.CalculateValidActionPatterns(enemy);

    /// <summary>Continues the executing pattern or starts a new one.</summary>
    /// <returns>Whether a pattern is executing.</returns>
    public bool Step()
    {
        if (!enemy.IsMine)
            return _executingActionPattern is not null;
        if (_executingActionPattern is { } executing)
        {
            if (executing.IsExecuting)
                return true;
            enemy.UnitNetplayController.FinishActionPattern(executing);
            if (_continuousActionPattern is { } next && Execute(next))
                return true;
            _executingActionPattern = _continuousActionPattern = null;
        }

        if (_sortedActionPatterns is null)
            ResetSortedActionPatterns();
        foreach (var pattern in _sortedActionPatterns!)
        {
            if (pattern.CanSelect() && Execute(pattern))
                return true;
        }
        return false;
    }

    /// <inheritdoc cref="IEnemyUnit.ExecuteActionPattern"/>
    public bool Execute(ActionPattern pattern)
    {
        var isWaitingMotion = _continuousActionPattern is null;
        if (!pattern.Execute(isWaitingMotion))
            return false;
        enemy.UnitNetplayController.SendActionStarted(pattern, isWaitingMotion);
        _executingActionPattern = pattern;
        _continuousActionPattern = pattern.Form.Continuously is { } next ? pattern.Clone(next) : null;
        if (_continuousActionPattern is null)
        {
            enemy.FreezeAfterCombatAttack();
            ResetSortedActionPatterns();
        }
        return true;
    }

    /// <summary>Mirrors the owner's executing pattern on another client; -1 clears it.</summary>
    public void SetRemote(int registedId) => _executingActionPattern = ValidActionPatterns.ElementAtOrDefault(registedId);

    /// <summary>Sorts the patterns by how often they were executed, then by their order in the record.</summary>
    private void ResetSortedActionPatterns() =>
        _sortedActionPatterns =
            [.. ValidActionPatterns.OrderBy(static pattern => pattern.ExecutedCount).ThenBy(static pattern => pattern.RegistedId)];
}
