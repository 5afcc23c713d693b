namespace Orvane.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>The game's diagnostic log. Never log secrets, player ids or stored values.</summary>
public sealed class Log
{
    /// <summary>Raised for every line. The host decides where it goes; tests and tours fail on errors.</summary>
    public event Action<LogLevel, string>? Written;

    public void Info(string message) => Written?.Invoke(LogLevel.Info, message);
    public void Warning(string message) => Written?.Invoke(LogLevel.Warning, message);
    public void Error(string message, Exception? error = null) =>
        Written?.Invoke(LogLevel.Error, error is null ? message : $"{message}\n{error}");
}
