using System.Diagnostics;

namespace Tessel;

/// <summary>Writes to the log in debug builds only.</summary>
public static class LogUtil
{
    [Conditional("DEBUG")]
    public static void DebugLog(string message) => Game.Current.Log.Info(message);

    [Conditional("DEBUG")]
    public static void LogError(string message) => Game.Current.Log.Error(message);

    [Conditional("DEBUG")]
    public static void LogError(string message, object context) => Game.Current.Log.Error($"{context}: {message}");
}
