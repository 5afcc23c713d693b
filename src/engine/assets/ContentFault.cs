namespace Orvane.Engine;

/// <summary>Something in a content file is wrong. It says where.</summary>
public sealed class ContentFault(string file, int line, int column, string message)
    : Exception($"{file}({line},{column}): {message}")
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public int Column { get; } = column;

    /// <summary>The message without the place.</summary>
    public string Reason { get; } = message;
}
