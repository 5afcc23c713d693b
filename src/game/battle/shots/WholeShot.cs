namespace Orvane.Battles.Shots;

/// <summary>Reaches everybody it is meant for, wherever they are. Every player's game sees to the units that it leads.</summary>
public sealed class WholeShot : Shot
{
    /// <summary>Seconds before it does.</summary>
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
