using Orvane.Assets;

namespace Orvane.ScenarioActions;

/// <summary>The guide speaks, and the scenario waits until the player has read every page.</summary>
public sealed class MessageWindow : ScenarioActionForm
{
    /// <summary>What each face name shows, for the authors of records.</summary>
    public static readonly IReadOnlyDictionary<string, string> FaceNameMap = new Dictionary<string, string>
    {
        ["通常"] = "navi000",
        ["本開く"] = "navi001",
        ["笑顔"] = "navi002",
        ["喜び"] = "navi003",
        ["怒り顔"] = "navi004",
        ["しょんぼり"] = "navi005",
        ["ダメージ顔"] = "navi006",
    };

    private readonly string[] _messages = [];
    private readonly string[] _faceNames = [];
    [RefersTo(typeof(CvForm))]
    private readonly string[] _cvs = [];

    /// <summary>The screen or popup to wait for. If empty, the window opens at once.</summary>
    [RefersTo(typeof(Template))]
    private readonly string _scene = "";

    public IReadOnlyList<string> FaceNames => _faceNames;

    private bool IsSceneInFront =>
        PrefabControllerActivator.SharedInstance.ControllerStack.Peek() is Frameworks.Controller { IsForeground: true } front
        && front.PrefabAssetName == PrefabController.GetPrefabAssetName(_scene);

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        if (_scene.Length > 0)
        {
            yield return Wait.Frame;
            // This can take minutes, since the player may be reading a story first.
            yield return Wait.Until(() => IsSceneInFront);
        }
        yield return Wait.For(ScenarioPlayer.Instance!.WaitEnableRoutine());

        var isCompleted = false;
        PopupController.Create<TutorialMessageWindowPopupController>(new TutorialMessageWindowPopupParameter
        {
            messages = _messages,
            faceNames = _faceNames,
            cvs = _cvs,
            onCompleted = () => isCompleted = true,
        });
        yield return Wait.Until(() => isCompleted);
    }
}
