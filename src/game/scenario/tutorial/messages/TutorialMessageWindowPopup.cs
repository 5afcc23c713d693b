namespace Orvane.MessageWindows;

/// <summary>A message window that also shows the guide character. Each message selects an expression and a voice clip.</summary>
public sealed class TutorialMessageWindowPopup : MessageWindowPopup
{
    private const string NoVoice = "0";

    private readonly SpritePlayer _face = null!;

    protected override void OnChanged(int index)
    {
        var param = (TutorialMessageWindowPopupParameter)Controller.parameter!;
        _face.Face = ExpressionOf(param.faceNames.ElementAtOrDefault(index));
        if (param.cvs.ElementAtOrDefault(index) is { Length: > 0 } voice and not NoVoice)
            SoundCVHelper.Play(voice);
    }

    /// <summary>The expression in the guide's rig. Any other face name gives the neutral one.</summary>
    private static string ExpressionOf(string? faceName) => faceName switch
    {
        "navi001" => "serious",
        "navi002" => "smile",
        "navi003" => "amaze",
        "navi004" => "angry",
        "navi005" => "sad",
        "navi006" => "surprise",
        _ => "",
    };
}
