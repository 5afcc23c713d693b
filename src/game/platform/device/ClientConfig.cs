namespace Orvane;

/// <summary>What the game says about itself, and where its links lead.</summary>
public static class ClientConfig
{
    public static string Version { get; } = typeof(ClientConfig).Assembly.GetName().Version!.ToString(3);

    public static string AndroidStoreUrl => "https://milfio.example/store";
    public static string TwitterUrl => "https://milfio.example/news";
    public static string GetDisplayInformation() => $"Ver. {Version}";
    public static string LocalInquiryTo => "support@milfio.example";
}
