using Orvane.Battles;

namespace Orvane;

/// <summary>An enemy at some level.</summary>
public sealed class Enemy : ICharacter
{
    private readonly EnemySpecContainer _enemy = new();
    private int _level = 1;
    private bool _isGetDifficulty;
    private Difficulty _difficulty;

    [NotSaved]
    private AbilityForm[]? _abilities;

    public Enemy() { }

    public Enemy(int id, int level = 1)
    {
        _enemy.Set(id);
        _level = level;
    }

    public Enemy(EnemySpecForm form, int level)
    {
        _enemy.Set(form);
        _level = level;
    }

    public int Id => _enemy.Id;
    public EnemySpecForm SpecForm => _enemy.Form!;
    public int Level => _level;

    /// <summary>Cached on first use; later level changes do not affect it.</summary>
    public Difficulty Difficulty
    {
        get
        {
            if (!_isGetDifficulty)
                _difficulty = SpecForm.GetDifficulty(Level);
            _isGetDifficulty = true;
            return _difficulty;
        }
    }

    /// <summary>The abilities that the enemy has at its difficulty.</summary>
    public IReadOnlyList<AbilityForm> Abilities => _abilities ??= [.. SpecForm.AbilitiesAt(Difficulty)];

    public void SetLevel(int level) => _level = level;

    /// <summary>Both bounds are inclusive.</summary>
    public bool IsRangeDifficulty(Difficulty minDifficulty, Difficulty maxDifficulty) =>
        Difficulty >= minDifficulty && Difficulty <= maxDifficulty;

    /// <summary>The enemy's actions at its difficulty: special actions in record order, then the normal attack.</summary>
    /// <param name="enemyUnit">Null outside a battle.</param>
    public ActionPattern[] CalculateValidActionPatterns(IEnemyUnit? enemyUnit = null)
    {
        var patterns = new List<ActionPattern>();
        foreach (var special in SpecForm.SpecialActionPatterns)
        {
            if (!IsRangeDifficulty(special.minDifficulty, special.maxDifficulty) || special.Form is not { } form)
                continue;
            patterns.Add(new ActionPattern(
                patterns.Count, special.displayName, form, this, enemyUnit,
                special.minValue, special.maxValue, special.interval, special.lotteryProbability, special.motionName));
        }

        var normals = SpecForm.NormalActionPatterns;
        var normal = normals.Count == 0
            ? null
            : normals.FirstOrDefault(normal => IsRangeDifficulty(normal.minDifficulty, normal.maxDifficulty), normals[^1]);
        if (normal?.Form is { } attack)
            patterns.Add(new ActionPattern(patterns.Count, normal.displayName, attack, this, enemyUnit));
        return [.. patterns];
    }
}
