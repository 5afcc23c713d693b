namespace Orvane;

public class MessageWindowPopupParameter : ControllerParameter
{
    public string[] messages = [];
    public float messageLineSpacing = 1;
    public int messageFontSize = 26;

    /// <summary>Called when the last message has been tapped away.</summary>
    public Action? onCompleted;
}

/// <summary>Adds the guide's face and voice for each message. Missing entries mean none.</summary>
public sealed class TutorialMessageWindowPopupParameter : MessageWindowPopupParameter
{
    public string[] faceNames = [];
    public string[] cvs = [];
}
