namespace Orvane.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>What the running game has to say to its developers. Never write a secret, an id of a player or a stored value here.</summary>
public sealed class Log
{
    /// <summary>Gets every line. The host decides where it goes; tests count the errors.</summary>
    public event Action<LogLevel, string>? Written;

    public void Info(string message) => Written?.Invoke(LogLevel.Info, message);
    public void Warning(string message) => Written?.Invoke(LogLevel.Warning, message);
    public void Error(string message, Exception? error = null) =>
        Written?.Invoke(LogLevel.Error, error is null ? message : $"{message}\n{error}");
}
