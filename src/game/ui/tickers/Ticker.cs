namespace Orvane.Commons;

/// <summary>Shows one short notice.</summary>
public sealed class Ticker : Component
{
    private readonly Text _information = null!;

    /// <summary>The notice on the screen, or null.</summary>
    public string? Shown => Object.ActiveSelf ? _information.Content : null;

    public void Show(string text)
    {
        _information.Content = text;
        Object.ActiveSelf = true;
    }

    public void Hide() => Object.ActiveSelf = false;
}
