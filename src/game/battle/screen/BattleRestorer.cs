using System.Numerics;

namespace Orvane.Battles;

/// <summary>Applies a saved battle record to a freshly opened battle, which resumes at the start of the record's latest wave.</summary>
internal static class BattleRestorer
{
    public static void Restore(Battle battle, BattleData data)
    {
        var waves = battle.WaveManager;
        waves.ShowWaveWindow(waves.WaveIndex, battle.Chapter.Waves.Length, movingBackGround: false);
        waves.Initialize(data.CurrentWaveStartedTime, data.LockedDurationSum);
        battle.UnitManager.RestoreDestroyedCounts(data.DestroyedEnemyCount, data.DestroyedBossCount);
        RestoreEnergy(battle.Energy, data);
        foreach (var saved in data.FieldParties)
            RestoreCat(battle, saved);
        battle.Start(RestoreCoolTimes(battle.Energy, data.CoolTimes));
        if (DefenseLineUnit.Instance is { } ship)
        {
            data.FieldDefenseLine?.Restore(ship);
            ship.Controller.ShowLifeGauge();
        }
    }

    private static void RestoreEnergy(BattleEnergy energy, BattleData data)
    {
        energy.SetMoney(data.Money, immediately: true);
        energy.SetInitialBombRate(data.BombChargeRate);
        energy.SetBeganBombChargeTime(data.ElapsedTime);
        for (var slot = 0; slot < data.Parties.Count && slot < data.UsedSkillTurn.Count; slot++)
        {
            if (energy.GetCharacter(slot) is { } party && energy.UnitCreators.TryGetValue(party, out var creator))
                creator.SetSkillCount(data.FixSpawnedCount(slot), data.UsedSkillTurn[slot]);
        }
    }

    /// <summary>Waits for the first frame of the restored cats, in which each counts as launched and starts its cool-down.</summary>
    private static IEnumerator<Wait> RestoreCoolTimes(BattleEnergy energy, IReadOnlyList<float> coolTimes)
    {
        yield return Wait.Frame;
        foreach (var creator in energy.UnitCreators.Values)
            creator.SetCoolTime(coolTimes.ElementAtOrDefault(creator.SlotIndex));
    }

    private static void RestoreCat(Battle battle, FieldParty saved)
    {
        var unit = battle.GetCharacter(saved.slotId) is { } party
            ? PartyUnit.Create(party.SpecForm, saved.GetPosition(), saved.slotId, Vector2.Zero, useSkill: false)
            : Asset.Load<PartyForm>(saved.partyId) is { } form
                ? PartyUnit.Create(form, saved.evolvedCount, saved.GetPosition(), Vector2.Zero, useSkill: false, saved.level)
                : null;
        if (unit is null)
            return;
        saved.Restore(unit);
        battle.OnStrike.Invoke(unit);
    }
}
