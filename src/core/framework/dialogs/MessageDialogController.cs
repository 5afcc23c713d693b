/*
 * Opens the one-button message dialog by handing a MessageDialogParameter to the inherited Create,
 * with optional callbacks for a completed or failed opening.
 */
namespace Orvane;

/// <summary>The dialog with one button.</summary>
public sealed class MessageDialogController : PopupController
{
    public static string PrefabName => "MessageDialog";

    public override bool IsLocalPrefab => true;
    public override bool IsVisibleBanned() => true;

    public static void Create(MessageDialogParameter parameter, TransitionCallback? completed = null, TransitionCallback? failed = null) =>
        Create<MessageDialogController>(parameter, completed, failed);
}
