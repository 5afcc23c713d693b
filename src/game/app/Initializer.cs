namespace Orvane;

/// <summary>
/// Runs once per start: installs the camera shake's message handler and the popups for asset errors, and fills in the crash
/// report's details. When the server is disabled, it creates a starter player.
/// </summary>
public sealed class Initializer : Component
{
    /// <summary>Number of failed retries after which the download error popup offers to clear the cache.</summary>
    public const int AssetBundleErrorRetryLimited = 3;

    private static readonly int[] FirstUnits = [1, 7, 33, 24, 40, 3];
    private static readonly int[] FirstSlates = [1, 6, 7, 8];
    private static readonly int[] FirstMissions = [1, 2, 3, 91, 95, 118, 134, 169, 176];
    private const int FirstShip = 1;
    private const int FirstTreasurePower = 1;
    private const int FirstScenario = 1;

    protected override void OnFirstFrame()
    {
        Battles.Effector.Create();
        Asset.onError = PopupDownloadError;
        Asset.onIOError = PopupHelper.PopupIOError;
        Asset.onClearedCache = () =>
        {
            SoundFXHelper.ClearCache();
            SoundCVHelper.ClearCache();
        };
        Asset.onUpdateVersion = PopupNewVersion;
        if (AssetData.Instance.Exists())
            Asset.Version = AssetData.Instance.AssetVersion;

        if (Net.Enabled || GameData.Exists)
            SetCrashReportDetails();
        else
            InitializeDataForNosync();
    }

    private static void PopupDownloadError(string referenceId, int retries)
    {
        if (retries < AssetBundleErrorRetryLimited)
            PopupHelper.PopupAssetBundleError(() => Asset.Retry(referenceId));
        else
            PopupHelper.PopupAssetBundleErrorWithClearCache(() => Asset.Retry(referenceId));
    }

    private static void PopupNewVersion(bool isMajor) =>
        MessageDialogController.Create(new MessageDialogParameter("ダウンロード", "新しいデータをダウンロードするため\nタイトルに移動します。")
        {
            btnText = "タイトルへ",
            isUnasked = true,
            onPushOkBtn = () => AppController.RestartApplication(isMajor),
        });

    /// <summary>Adds device and version details to crash reports. None of them identifies the player or the installation.</summary>
    private static void SetCrashReportDetails()
    {
        var reporter = CrashReporter.Instance;
        reporter.Set("device", "processorType", SystemInfo.ProcessorType);
        reporter.Set("device", "deviceModel", SystemInfo.DeviceModel);
        reporter.Set("device", "graphicsDeviceName", SystemInfo.GraphicsDeviceName);
        reporter.Set("device", "graphicsDeviceVendor", SystemInfo.GraphicsDeviceVendor);
        reporter.Set("app", "Version", ClientConfig.Version);
        if (AssetData.Instance.Exists())
            reporter.Set("app", "AssetVersion", AssetData.Instance.AssetVersion);
    }

    /// <summary>Creates a starter player with a few cats, for playing without a server.</summary>
    public static void InitializeDataForNosync()
    {
        var data = GameData.Instance;
        foreach (var (index, id) in FirstUnits.Index())
        {
            if (Asset.Load<PartyForm>(id) is not { } form)
                continue;
            var party = data.Parties.Add(form);
            if (index < Consts.DeckPartyCount)
                data.Parties.Deck[0][index] = party;
        }
        data.Ships.Switch(data.Ships.Add(FirstShip));
        foreach (var id in FirstSlates)
            data.Slates.Add(id);
        data.TreasurePowers.Add(FirstTreasurePower);
        foreach (var id in FirstMissions)
            MissionData.Instance.Missions.Add(id);
        data.Player.Name = User.GenerateName();
        data.Player.Scenarios = new Dictionary<int, int> { [FirstScenario] = 0 };

        AssetData.Instance.AssetVersion = Asset.Config.Version;
        AssetData.Instance.Save();
    }
}
