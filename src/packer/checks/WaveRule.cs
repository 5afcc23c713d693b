namespace Orvane.Packing.Checks;

/// <summary>A wave ends when all its fixed enemies have spawned and died, so one that never spawns would stall the battle.</summary>
internal sealed class WaveRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        foreach (var chapter in records.Of<ChapterForm>())
        {
            Check(records, chapter, "waves", chapter.waves);
            if (chapter is Chapters.Challenge challenge)
                Check(records, chapter, "rareWaves", challenge.rareWaves);
            foreach (var id in chapter.pickupEnemyIds.Where(id => !chapter.GetFixedEnemies().Exists(enemy => enemy.instanceId == id)))
                records.Fault(chapter, $"pickupEnemyIds: The waves have no enemy {id} with a lane, counted from 1.");
        }
    }

    private static void Check(RecordCheck records, ChapterForm chapter, string field, Wave[] waves)
    {
        var known = new HashSet<int>();
        foreach (var (index, wave) in waves.Index())
        {
            if (wave.fixedEnemies.Length == 0)
                records.Fault(chapter, $"{field}[{index}]: A wave needs at least one fixed enemy.");
            var here = wave.fixedEnemies.Select(enemy => enemy.instanceId).ToHashSet();
            foreach (var enemy in wave.fixedEnemies)
            {
                if (!known.Add(enemy.instanceId))
                    records.Fault(chapter, $"{field}[{index}]: Two enemies have the instance id {enemy.instanceId}.");
                if (enemy.lane is < 0 or >= Consts.EnemyLaneCount)
                    records.Fault(chapter, $"{field}[{index}]: There is no lane {enemy.lane}.");
                var spawns = enemy.deadInstanceIds.Length > 0
                    ? Array.TrueForAll(enemy.deadInstanceIds, id => id != enemy.instanceId && here.Contains(id))
                    : enemy.appearTime is >= 0 and < 1;
                if (!spawns)
                    records.Fault(chapter, $"{field}[{index}]: Enemy {enemy.instanceId} never spawns.");
            }
        }
    }
}
