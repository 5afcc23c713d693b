namespace Orvane;

/// <summary>What the game says about itself.</summary>
public static class ClientConfig
{
    public static string Version { get; } = typeof(ClientConfig).Assembly.GetName().Version!.ToString(3);
}
