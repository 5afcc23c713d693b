namespace Orvane.Engine;

/// <summary>An error in a content file, with its location.</summary>
public sealed class ContentException(string file, int line, int column, string message)
    : Exception($"{file}({line},{column}): {message}")
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public int Column { get; } = column;

    /// <summary>The message without the location.</summary>
    public string Reason { get; } = message;
}
