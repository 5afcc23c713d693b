namespace Orvane.Battles.Shots;

/// <summary>Hits every target regardless of distance. Each client applies it to the units it owns.</summary>
public sealed class WholeShot : Shot
{
    /// <summary>Delay of the hit in seconds.</summary>
    public float startHittingTime;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Call(HitAll, startHittingTime);
    }

    private void HitAll()
    {
        var isAmongFriends = Form.relativeCharacterType == RelativeCharacterType.Friends;
        foreach (var unit in Owner.FindCombatTargets(isAmongFriends ? TargetType.Friends : TargetType.Foes).Cast<Unit>())
        {
            if (unit.IsMine)
                Execute(unit);
        }
    }
}

/// <summary>Attacks all foes of its unit, several times.</summary>
public sealed class WholeAttackShot : Shot
{
    /// <summary>Seconds before the first attack.</summary>
    public float startAttackingTime;

    /// <summary>Seconds between two attacks.</summary>
    public float attackingDuration;
    public int attackingCount = 1;

    private int _attackedCount;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Call(Attack, startAttackingTime);
    }

    private void Attack()
    {
        foreach (var foe in Owner.FindCombatTargets(TargetType.Foes).Cast<Unit>())
        {
            if (foe.IsMine)
                foe.DamageByShot(this, property);
        }
        if (++_attackedCount < attackingCount)
            Call(Attack, attackingDuration);
    }
}
