namespace Orvane.MessageDialogs;

/// <summary>A title, a message and one button.</summary>
public sealed class MessageDialog : Component
{
    private readonly Text _title = null!;
    private readonly Text _message = null!;
    private readonly GameObject _body = null!;

    private void OnPressOkBtn() => Object.Parent!.Destroy();
}
