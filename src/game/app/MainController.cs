namespace Orvane;

/// <summary>The splash screen. It is part of the first scene, fades its picture in and out, and opens the title screen.</summary>
public sealed class MainController : AppController
{
    private readonly Picture _background = null!;

    public static string PrefabName => "Main";

    public override bool IsLocalPrefab => true;
    public override bool IsVisibleBanned() => true;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        this.parameter = parameter;
        AdTrackManager.TrackInstall();
        LoadingPopupController.Complete(GetType(), forced: true);
        completion(ControllerTransitionStatus.Completed);
    }

    public override void OnAppear()
    {
        base.OnAppear();
        Start(Show());
    }

    private IEnumerator<Wait> Show()
    {
        yield return Fade(0, 1, seconds: 0.5f, Ease.InCirc);
        // Prepare the title and its overlay while the picture is static, when a slow frame is not noticeable.
        Game.Library.Load<Template>(TitleController.PrefabName).Prepare();
        Game.Library.Load<Template>(LoadingPopupController.PrefabName).Prepare();
        yield return Wait.Seconds(2);
        yield return Fade(1, 0, seconds: 0.3f, Ease.OutCirc);
        yield return Wait.Seconds(0.6);
        Create<TitleController>();
    }

    private Tween Fade(float from, float to, float seconds, Ease ease) =>
        Tween.Value(this, from, to, seconds, ease, alpha => _background.Color = Color.White.WithAlpha(alpha));
}
