using Orvane.Rooms;
using Orvane.RoomStandBys;

namespace Orvane;

/// <summary>The stamp button with its select panel. Sends stamps to the room and shows them over the sender's seat.</summary>
public sealed class StampHelper : Component
{
    private readonly StampSelectPanel _stampSelectPanel = null!;
    private readonly Template _stampTemplate = null!;

    /// <summary>A stamp's id is its index here.</summary>
    private readonly Sprite[] _stampIcons = null!;

    private Func<RoomPlayer, MultiDeckPage?> _findPage = _ => null;
    private bool _hasPages;

    public void Listen(Func<RoomPlayer, MultiDeckPage?> findPage)
    {
        _findPage = findPage;
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.Stamp, Object, OnReceivedStamp);
    }

    private void OnReceivedStamp(object?[] values, RoomPlayer sender) => ShowStamp(sender, (int)values[1]!);

    private void OnPressStampToggle(bool isOn)
    {
        _stampSelectPanel.Object.ActiveSelf = isOn;
        if (_hasPages)
            return;
        _hasPages = true;
        _stampSelectPanel.Set(_stampIcons, SendStamp);
    }

    private void SendStamp(int stampId)
    {
        if (Netplay.Client.IsInRoom)
            NetplayMessageManager.Instance.ServeProperty(MessageKey.Stamp, Netplay.Client.Me.Id, stampId);
        ShowStamp(Netplay.Client.Me, stampId);
    }

    /// <summary>Replaces the sender's previous stamp. An unknown id is ignored.</summary>
    private void ShowStamp(RoomPlayer sender, int stampId)
    {
        if (_stampIcons.ElementAtOrDefault(stampId) is not { } icon || _findPage(sender) is not { } page)
            return;
        page.StampAnchor.DestroyChildren();
        _stampTemplate.Instantiate(page.StampAnchor).Get<Stamp>()!.StartAnimation(icon);
        SoundFXHelper.Play("stamp");
    }
}
