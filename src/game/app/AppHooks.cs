namespace Orvane.Apps;

internal sealed class AppHooks : GameHooks
{
    public override string Version => ClientConfig.Version;
    public override bool IsBanned => GameData.Exists && GameData.Instance.BanStatus != BanStatus.None;

    public override Net CreateNet() => new GameObject(nameof(AppNet)).Add<AppNet>();

    public override void AddSoundsToRequest(string screen)
    {
        SoundFXHelper.AddAssetToRequest(screen);
        SoundCVHelper.AddAssetToRequest(screen);
    }

    public override void Restart(bool cacheClear)
    {
        ScenarioPlayer.Stop();
        MusicManager.Stop();
        SoundFXManager.Stop();
        SoundCVManager.Stop();
        NetplayManager.Instance?.Abort();
        FlipbookReference.ClearMainCharacterCache();
        Asset.Terminate();
        if (cacheClear)
            Asset.ClearCache();
        SoundFXHelper.ClearCache();
        SoundCVHelper.ClearCache();
        GlobalAssets.Clear();
        HomeBanner.Clear();
        KillCountEvent.Clear();
        TimeCampaignHelper.Clear();
        AdventScheduleHelper.Clear();
        MenuController.Clear();
        // It would open the dialog about an unanswered error again, for the one frame until the scene is reloaded.
        Net.Instance.IsEnabled = false;
        PrefabControllerActivator.SharedInstance.Terminate();
        PopupController.ClearClosedHandlers();
        // A paused battle leaves the time scale at 0, which would stall the splash screen.
        Game.Current.Time.Scale = 1;
        Game.Current.Scene.Reload();
    }
}
