namespace Orvane.Packing.Checks;

internal sealed class EnemyRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        foreach (var enemy in records.Of<EnemySpecForm>())
        {
            if (enemy.NormalActionPatterns.Count == 0)
                records.Fault(enemy, "_normalActionPatterns: An enemy needs an attack.");
            if (enemy.strikeDamageRate + enemy.combatDamageRate + enemy.magicDamageRate == 0)
                records.Fault(enemy, "strikeDamageRate: All damage rates are 0, so the enemy cannot be hurt.");
            if (enemy.maxAbilityDifficulties.Length != enemy.minAbilityDifficulties.Length)
                records.Fault(enemy, "maxAbilityDifficulties: Must be as long as minAbilityDifficulties.");
        }

        foreach (var attack in records.Of<ActionPatternForm>().OfType<ActionPatterns.NormalAttack>()
            .Where(attack => attack.TargetCount < 1))
            records.Fault<ActionPatternForm>(attack, "_targetCount: Must be at least 1.");
    }
}
