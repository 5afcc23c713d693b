using System.Globalization;
using System.Reflection;
using Orvane.Assets;

namespace Orvane;

/// <summary>Build information and external links, read from the table "Config/ClientConfig".</summary>
public sealed class ClientConfig : DataAsset
{
    private static readonly Local<ClientConfig> _instance =
        new(() => Game.Current.Library.Find<DataAsset>("Config/ClientConfig") as ClientConfig ?? new ClientConfig());

    // The build information defaults to the assembly's metadata.
    private readonly string _commitNumber = CommitOf(Assembly.GetEntryAssembly());
    private readonly string _version = typeof(ClientConfig).Assembly.GetName().Version!.ToString(3);
    private readonly string _createTime = TimeOf(Assembly.GetEntryAssembly());
    private readonly string _androidStoreUrl = "";
    private readonly string _iosStoreUrl = "";
    private readonly string _twitterUrl = "";
    private readonly string _androidReviewUrl = "";
    private readonly string _iosReviewUrl = "";
    private readonly string _termsOfService = "";
    private readonly string _informationUrl = "";
    private readonly string _helpUrl = "";
    private readonly string _siteUrl = "";
    private readonly string _localInquiryTo = "";
    private readonly string _openingMovie = "Movies/opening";
    private readonly float _latitude;
    private readonly float _longitude;

    public static ClientConfig Instance => _instance.Value;
    public static Config AssetConfig => Asset.Config;

    public static string Version => Instance._version;
    public static string AndroidStoreUrl => OnServer(Instance._androidStoreUrl);
    public static string IosStoreUrl => OnServer(Instance._iosStoreUrl);

    /// <summary>Store link included in room invitations.</summary>
    public static string AndroidStoreMultiInviteUrl => ForPost(Instance._androidStoreUrl);

    /// <inheritdoc cref="AndroidStoreMultiInviteUrl"/>
    public static string IosStoreMultiInviteUrl => ForPost(Instance._iosStoreUrl);
    public static string TwitterUrl => OnServer(Instance._twitterUrl);
    public static string AndroidReviewUrl => Instance._androidReviewUrl;
    public static string IosReviewUrl => Instance._iosReviewUrl;
    public static string TermsOfService => Instance._termsOfService;
    public static string InformationUrl => Instance._informationUrl;
    public static string HelpUrl => Instance._helpUrl;

    /// <summary>The link in posts from the profile and stories.</summary>
    public static string SiteUrl => ForPost(Instance._siteUrl);
    public static string LocalInquiryTo => Instance._localInquiryTo;
    public static string OpeningMovie => Instance._openingMovie;

    /// <summary>The position reported by devices that cannot locate themselves, so that their players are near each other.</summary>
    public static GeoPosition FixedPosition => new(Instance._latitude, Instance._longitude);

    /// <summary>Whether other computers can open links to the game's server.</summary>
    public static bool HasPublicServer => !IsLocalAddress(Nets.Config.Load().PublicUrl);

    /// <summary>The player's invitation link.</summary>
    public static string InviteUrl => ForPost("/v/" + GameData.Instance.Player.Code);

    /// <summary>Link to the page that lists the players who accepted the invitation.</summary>
    public static string InviteCheckUrl => OnServer("/r/" + GameData.Instance.Player.Code);

    /// <summary>The version line of the title screen. Includes the server addresses when they are not local.</summary>
    public string DisplayInformation
    {
        get
        {
            var build = $"Version.{_version}({_commitNumber}{GetMachineVersion()}{GetBinaryType(AssetConfig.type)})   {_createTime}";
            return IsLocalAddress(Net.Host) && IsLocalAddress(AssetConfig.server)
                ? build
                : $"{build}\nServer : {Net.Host}\nAsset : {AssetConfig.server}";
        }
    }

    public static string GetDisplayInformation() => Instance.DisplayInformation;

    public static string GetMachineVersion() => "a";

    public static string GetBinaryType(Config.AssetType assetType) => assetType switch
    {
        Config.AssetType.Resource => "r",
        Config.AssetType.AssetBundle => "a",
        _ => "*",
    };

    /// <summary>Completes an address that is only a path, which names a web page of the game's own server.</summary>
    public static string OnServer(string address) =>
        address.StartsWith('/') ? Nets.Config.Load().PublicUrl.TrimEnd('/') + address : address;

    /// <summary>Like <see cref="OnServer"/>, for other players. Empty if only this computer could open the link.</summary>
    public static string ForPost(string address) => address.StartsWith('/') && !HasPublicServer ? "" : OnServer(address);

    /// <summary>Whether the address is the player's own local server.</summary>
    private static bool IsLocalAddress(string address) => address.Length == 0 || new Uri(address).IsLoopback;

    private static string CommitOf(Assembly? program) =>
        program?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split(
            '+') is [_, { Length: >= 7 } commit] ? commit[..7] : "";

    private static string TimeOf(Assembly? program) =>
        program is null ? "" : File.GetLastWriteTime(program.Location).ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture);
}
