namespace Orvane.Engine;

/// <summary>The system clipboard.</summary>
public interface IClipboard
{
    /// <summary>The clipboard's text, or null if it holds none.</summary>
    string? GetText();

    /// <summary>Returns false if the text could not be copied.</summary>
    bool SetText(string text);
}
