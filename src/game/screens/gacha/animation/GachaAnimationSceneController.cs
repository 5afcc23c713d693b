namespace Orvane;

public sealed class GachaAnimationSceneController : AppController
{
    public static string PrefabName => "GachaAnimationScene";

    public override bool IsTappedThrough => true;

    /// <summary>Also unloads unused bundles at the change of screen, because each draw loads up to eleven animated units.</summary>
    public static new void Create<T>(
        ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
        where T : AppController
    {
        Asset.IsForceUnloadNextTime = true;
        Frameworks.Controller.Create<T>(parameter, completed, failed);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GachaHelper.AddUnitsToRequest(parameter, Asset.DependencyMode.All);
        MusicHelper.AddGachaToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    /// <summary>The back key is ignored during the animation.</summary>
    public override void OnBackKey() { }
}
