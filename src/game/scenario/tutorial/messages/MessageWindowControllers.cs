namespace Orvane;

public sealed class MessageWindowPopupController : PopupController
{
    public static string PrefabName => "MessageWindowPopup";

    public override void OnBackKey() { }
}

public sealed class TutorialMessageWindowPopupController : PopupController
{
    public static string PrefabName => "TutorialMessageWindowPopup";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new TutorialMessageWindowPopupParameter
        {
            messages = ["test1", "test2"],
            faceNames = ["navi000", "navi001"],
            cvs = ["basic1", "basic2"],
        };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnBackKey() { }
}
