namespace Orvane.Server;

/// <summary>The server says no: the whole batch is undone, and the player reads why.</summary>
internal sealed class Refusal(string message, Exception? cause = null) : Exception(message, cause)
{
    public const string Unreadable = "通信中にエラーが発生しました";
    public const string NotOwned = "持っていないものは使えません";
    public const string TooFew = "必要な数が足りません";
    public const string NotAllowed = "この操作はできません";

    /// <summary>What must be kept although the batch is undone.</summary>
    public Action? Afterwards { get; init; }
}
