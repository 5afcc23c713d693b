namespace Orvane.Battles;

/// <summary>Exposes the running battle's state to the saved record.</summary>
internal sealed class BattleProgress(Battle battle) : IBattleProgress
{
    public bool IsMasterClient => battle.Parameter.IsMasterClient;
    public bool IsGameOver => battle.IsGameOver;
    public int Money => battle.Energy.Money;
    public float BombChargeRate => battle.Energy.BombChargeRate;
    public float CurrentWaveStartedTime => battle.WaveManager.EnemySpawner.CurrentWaveStartedTime;
    public float LockedDurationSum => battle.WaveManager.LockedDurationSum;
    public IReadOnlyDictionary<int, int> DestroyedEnemyCount => battle.UnitManager.DestroyedEnemyCount;
    public int DestroyedBossCount => battle.UnitManager.DestroyedBossCount;

    public int GetSpawnedCount(int slot) => FindCreator(slot)?.SpawnedCount ?? 0;
    public int GetUsedSkillTurn(int slot) => FindCreator(slot)?.UsedSkillTurn ?? 0;
    public float GetCoolTime(int slot) => battle.Energy.GetRemainingCoolTime(slot);
    public IReadOnlyList<PartyUnit> FindParties() => battle.UnitManager.FindParties();

    private BattleEnergy.UnitCreator? FindCreator(int slot) =>
        battle.Energy.GetCharacter(slot) is { } party ? battle.Energy.UnitCreators.GetValueOrDefault(party) : null;
}
