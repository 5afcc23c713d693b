using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Orvane.Server;

/// <summary>Rejects a request: the whole batch is rolled back and the message is shown to the player.</summary>
internal sealed class Refusal(string message, Exception? cause = null) : Exception(message, cause)
{
    public const string Unreadable = "通信中にエラーが発生しました";
    public const string NotOwned = "持っていないものは使えません";
    public const string TooFew = "必要な数が足りません";
    public const string NotAllowed = "この操作はできません";

    /// <summary>Runs after the rollback, for effects that must be kept.</summary>
    public Action? AfterRollback { get; init; }

    /// <summary>Refuses the request unless the condition holds. The server's log names the condition.</summary>
    public static void Unless(
        [DoesNotReturnIf(false)] bool condition, [CallerArgumentExpression(nameof(condition))] string expression = "")
    {
        if (!condition)
            throw new Refusal(NotAllowed, new ArgumentException($"Expected {expression}."));
    }
}
