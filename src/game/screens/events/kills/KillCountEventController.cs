namespace Orvane;

/// <summary>The screen of the running kill-count event. Takes a <see cref="KillCountEventParameter"/>.</summary>
public sealed class KillCountEventController : MenuController
{
    public static string PrefabName => "KillCountEvent";

    protected override FooterStatus Tab => FooterStatus.Home;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new KillCountEventParameter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        KillCountEvent.Current?.AddToAssetRequest();
        foreach (var line in KillCountEvent.Current?.Nekos ?? [])
            SoundCVHelper.AddAssetToSpecificRequest(line.cv);
        FlipbookReference.DrRezo.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey() => GetRootObject<KillCountEvents.KillCountEvent>()!.OnPressBackBtn();
}
