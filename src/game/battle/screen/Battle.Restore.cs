using System.Numerics;

namespace Orvane.Battles;

public sealed partial class Battle
{
    /// <summary>Resumes a saved battle at the start of its latest wave, skipping the title banner.</summary>
    private void Restore()
    {
        var data = BattleData.Instance;
        Play(_behindCamera.Object, "FieldCamera.Finish");
        _waveManager.ShowWaveWindow(_waveManager.WaveIndex, Chapter.Waves.Length, movingBackGround: false);
        _waveManager.Initialize(data.CurrentWaveStartedTime, data.LockedDurationSum);
        energy.SetMoney(data.Money, immediately: true);
        for (var slot = 0; slot < data.Parties.Count && slot < data.UsedSkillTurn.Count; slot++)
        {
            if (energy.GetCharacter(slot) is { } party && energy.UnitCreators.TryGetValue(party, out var creator))
                creator.SetSkillCount(data.FixSpawnedCount(slot), data.UsedSkillTurn[slot]);
        }
        foreach (var saved in data.FieldParties)
            Restore(saved);
        if (DefenseLineUnit.Instance is { } ship)
        {
            data.FieldDefenseLine?.Restore(ship);
            ship.Controller.ShowLifeGauge();
        }
        _battleStart.DestroyBlank();
        ShowSpawner();
        energy.isStarted = true;
        _started = true;
    }

    private void Restore(FieldParty saved)
    {
        if ((GetCharacter(saved.slotId)?.SpecForm ?? saved.Form) is not { } form
            || PartyUnit.Create(form, saved.GetPosition(), saved.slotId, Vector2.Zero, useSkill: false) is not { } unit)
        {
            return;
        }
        saved.Restore(unit);
        OnStrike.Invoke(unit);
    }
}
