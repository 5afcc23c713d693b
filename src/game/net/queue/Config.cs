namespace Orvane.Nets;

/// <summary>Where the game's server is. The host of the game says so at the start.</summary>
public sealed class Config
{
    /// <summary>The server that a game without another one talks to: the one it brings along.</summary>
    public const string Local = "http://localhost:3000";

    private static readonly Local<Config> Loaded = new(() => new Config());

    public string Url { get; set; } = Local;

    /// <summary>Switched off, no request ever leaves.</summary>
    public bool enabled = true;

    public static Config Load() => Loaded.Value;
}
