using Orvane.Commons;
using Orvane.Engine;
using Tessel;

namespace Orvane.Desktop;

/// <summary>Gets tours and tests past the popups that open by themselves at home.</summary>
internal static class HomeArrival
{
    private const int MaxFrames = 3600;
    private const int QuietFrames = 10;

    /// <summary>
    /// Once home has appeared: turns the introductions off and closes the login chain's popups without waiting for their animations.
    /// Yields once per frame.
    /// </summary>
    public static IEnumerable<int> Skip(Game game)
    {
        GameData.Instance.FirstViewEnable = false;
        for (var (frame, quiet) = (0, 0); frame < MaxFrames && quiet < QuietFrames; frame++, quiet++)
        {
            var front = PrefabControllerActivator.SharedInstance.ControllerStack.Peek();
            if (!game.Events.IsOn || Net.Instance.IsRequesting || Asset.IsLoading)
            {
                quiet = 0;
            }
            else if (front is LoginSheetController or SpecialLoginBonusPopupController or InformationPopupController
                or MessageDialogController { parameter: MessageDialogParameter { isNotifyParent: true } })
            {
                ((PopupController)front).Close(notifyParent: true);
                quiet = 0;
            }
            yield return 0;
        }
    }
}
