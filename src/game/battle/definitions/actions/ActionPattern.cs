using Orvane.Battles;

namespace Orvane;

/// <summary>One action of one enemy, with its strength at that enemy's level.</summary>
public sealed class ActionPattern
{
    private const int MaxValueLevel = 80;

    private readonly string _displayName;
    private readonly IEnemyUnit? _enemy;
    private readonly float _lotteryProbability;
    private float _willExecuteTime;
    private bool _isExecuting;

    /// <param name="registedId">Index in the enemy's list of actions.</param>
    /// <param name="displayName">If empty, the form's name is shown.</param>
    /// <param name="enemyUnit">Null outside a battle, where the action cannot be executed.</param>
    /// <param name="minValue">Strength at level 1. A normal attack leaves it 0 and uses the enemy's own.</param>
    /// <param name="interval">Cooldown in seconds after the action or a failed probability roll.</param>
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

    /// <summary>Whether the action is in progress. Setting it to false starts the cooldown.</summary>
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

    /// <summary>Whether the enemy may use the action now. A failed probability roll starts the cooldown.</summary>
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

    /// <summary>Starts the action. Does nothing on clients that do not own the enemy.</summary>
    /// <inheritdoc cref="ActionPatternForm.Execute"/>
    public bool Execute(bool isWaitingMotion)
    {
        if (!EnemyUnit.IsMine || !Form.Execute(this, isWaitingMotion))
            return false;
        ExecutedCount++;
        return true;
    }

    /// <summary>Copies the pattern, replacing its form unless <paramref name="form"/> is null.</summary>
    public ActionPattern Clone(ActionPatternForm? form)
    {
        var copy = (ActionPattern)MemberwiseClone();
        copy.Form = form ?? Form;
        return copy;
    }

    private void SetWillExecuteTime() => _willExecuteTime = IBattle.Instance.ElapsedTime + Interval;
}
