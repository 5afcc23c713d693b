using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>Checks the names that stand for something other than a record: templates of units, tribes, music, motions and faces.</summary>
internal sealed class NameRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        foreach (var ship in records.Of<ShipForm>().Where(ship => !HasTemplate(ship.PrefabPath)))
            records.Fault(ship, $"prefabName: There is no template \"{ship.PrefabPath}\".");
        foreach (var cat in records.Of<PartySpecForm>().Where(cat => cat.prefabName.Length > 0 && !HasTemplate(cat.PrefabPath)))
            records.Fault(cat, $"prefabName: There is no template \"{cat.PrefabPath}\".");
        foreach (var enemy in records.Of<EnemySpecForm>())
            CheckEnemy(records, enemy);

        foreach (var area in records.Of<StageForm>().OfType<Stages.ChallengeArea>())
        {
            foreach (var track in new[] { area.battleBGM, area.bossBGM }.Where(track => track.Length > 0 && !HasTrack(track)))
                records.Fault<StageForm>(area, $"There is no music \"{track}\".");
        }

        var guide = FlipbookReference.DrRezo.Animation?.Rig;
        foreach (var form in records.Of<KillCountEventForm>())
        {
            var motions = form.Nekos.SelectMany(line => new[] { line.defaultAction, line.executeAction });
            foreach (var motion in motions.Where(motion => guide?.IndexOf(motion) < 0))
                records.Fault(form, $"Nekos: The guide has no motion \"{motion}\".");
        }
        foreach (var window in records.Of<ScenarioActionForm>().OfType<ScenarioActions.MessageWindow>())
        {
            foreach (var face in window.FaceNames.Except(ScenarioActions.MessageWindow.FaceNameMap.Values))
                records.Fault<ScenarioActionForm>(window, $"_faceNames: The guide has no face \"{face}\".");
        }
    }

    private static void CheckEnemy(RecordCheck records, EnemySpecForm enemy)
    {
        if (!HasTemplate(enemy.PrefabPath))
            records.Fault(enemy, $"prefabName: There is no template \"{enemy.PrefabPath}\".");
        var tribes = Asset.Load<TribalDictionary>("TribalDictionary.asset");
        if (enemy.tribalName.Length > 0 && tribes?.GetTribalName(tribes.GetTribalType(enemy.tribalName)) != enemy.tribalName)
            records.Fault(enemy, $"tribalName: There is no tribe \"{enemy.tribalName}\".");
        var rig = enemy.FlipbookRef.Animation?.Rig;
        foreach (var special in enemy.SpecialActionPatterns.Where(special => special.motionName.Length > 0))
        {
            if (rig?.IndexOf(special.motionName) < 0)
                records.Fault(enemy, $"_specialActionPatterns: The enemy has no motion \"{special.motionName}\".");
        }
    }

    private static bool HasTrack(string name) => Asset.Load<AudioClip>(name) is not null;

    private static bool HasTemplate(string name) => Game.Current.Library.Has(typeof(Template), name);
}
