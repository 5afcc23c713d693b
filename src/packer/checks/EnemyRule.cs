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
                records.Fault(enemy, "strikeDamageRate: Nothing that a cat does can hurt it.");
            if (enemy.maxAbilityDifficulties.Length != enemy.minAbilityDifficulties.Length)
                records.Fault(enemy, "maxAbilityDifficulties: Each range has two ends.");
        }

        foreach (var attack in records.Of<ActionPatternForm>().OfType<ActionPatterns.NormalAttack>().Where(attack => attack.TargetCount < 1))
            records.Fault<ActionPatternForm>(attack, "_targetCount: The attack hits nobody.");
    }
}
