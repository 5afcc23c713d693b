using Orvane.Battles;

namespace Orvane;

/// <summary>One thing that one enemy can do, with the strength that it has at the enemy's level.</summary>
public sealed class ActionPattern
{
    private const int MaxValueLevel = 80;

    private readonly string _displayName;
    private readonly IEnemyUnit? _enemy;
    private readonly float _lotteryProbability;
    private float _willExecuteTime;
    private bool _isExecuting;

    /// <param name="registedId">The place in the enemy's list.</param>
    /// <param name="displayName">Without one the form's name is shown.</param>
    /// <param name="enemyUnit">Nobody outside of a battle; nothing can be executed then.</param>
    /// <param name="minValue">The strength at level 1; the one of a normal attack is the enemy's own.</param>
    /// <param name="interval">Seconds of rest after the action, and after a lost draw.</param>
    public ActionPattern(
        int registedId, string displayName, ActionPatternForm form, Enemy enemy, IEnemyUnit? enemyUnit,
        float minValue = 0, float maxValue = 0, float interval = -1, float lotteryProbability = 1, string motionName = "attack")
    {
        RegistedId = registedId;
        _displayName = displayName;
        Form = form;
        _enemy = enemyUnit;
        Value = Growth.At(minValue, maxValue, enemy.Level, MaxValueLevel);
        Interval = interval;
        _lotteryProbability = lotteryProbability;
        MotionName = motionName;
    }

    public int RegistedId { get; }
    public string DisplayName => _displayName.Length > 0 ? _displayName : Form.DisplayName;
    public string Description => Form.Description;
    public ActionPatternForm Form { get; private set; }
    public IEnemyUnit EnemyUnit => _enemy ?? throw new InvalidOperationException("The pattern belongs to no enemy in a battle.");
    public float Value { get; }
    public float Interval { get; }
    public string MotionName { get; }
    public int ExecutedCount { get; set; }

    /// <summary>The action is under way. Its end begins the rest.</summary>
    public bool IsExecuting
    {
        get => _isExecuting;
        set
        {
            _isExecuting = value;
            if (!value)
                SetWillExecuteTime();
        }
    }

    /// <summary>Whether the enemy may do it now. A lost draw means a rest, too.</summary>
    public bool CanSelect()
    {
        if (IBattle.Instance.ElapsedTime < _willExecuteTime)
            return false;
        if (CanLot())
            return Form.CanSelect(this);
        SetWillExecuteTime();
        return false;
    }

    public bool CanLot() => Game.Current.Random.NextSingle() < _lotteryProbability;

    /// <summary>Begins the action in the game that leads the enemy; elsewhere nothing happens.</summary>
    /// <inheritdoc cref="ActionPatternForm.Execute"/>
    public bool Execute(bool isWaitingMotion)
    {
        if (!EnemyUnit.IsMine || !Form.Execute(this, isWaitingMotion))
            return false;
        ExecutedCount++;
        return true;
    }

    /// <summary>The same for another form.</summary>
    public ActionPattern Clone(ActionPatternForm? form)
    {
        var copy = (ActionPattern)MemberwiseClone();
        copy.Form = form ?? Form;
        return copy;
    }

    private void SetWillExecuteTime() => _willExecuteTime = IBattle.Instance.ElapsedTime + Interval;
}
