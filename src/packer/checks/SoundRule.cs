using Orvane.Assets;

namespace Orvane.Packing.Checks;

/// <summary>Sound names must be unique, and the motion of each voice line must exist in the guide's rig.</summary>
internal sealed class SoundRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        CheckNames<CvForm>(records);
        CheckNames<FxForm>(records);
        var guide = FlipbookReference.DrRezo.Animation?.Rig;
        foreach (var voice in records.Of<CvForm>().Where(voice => voice.Motion.Length > 0 && guide?.IndexOf(voice.Motion) < 0))
            records.Fault(voice, $"_motion: The guide has no motion \"{voice.Motion}\".");
    }

    private static void CheckNames<F>(RecordCheck records)
        where F : Form, ISoundForm
    {
        foreach (var sounds in records.Of<F>().GroupBy(sound => sound.Name).Where(sounds => sounds.Count() > 1))
            records.Fault(sounds.Last(), $"_name: {sounds.First().id} is \"{sounds.Key}\" too.");
    }
}
