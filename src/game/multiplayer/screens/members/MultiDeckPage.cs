using Orvane.Rooms;

namespace Orvane.RoomStandBys;

/// <summary>One seat of a room: the member's units above a card with the name and a status mark.</summary>
public sealed class MultiDeckPage : Component
{
    private const float RowWidth = 616;
    private const float Gap = 8;

    private readonly MultiPartyPanel[] _panel = null!;
    private readonly Text _playerName = null!;
    private readonly Picture _seatIcon = null!;
    private readonly Sprite[] _seatSprites = null!;
    private readonly GameObject _readyOK = null!;
    private readonly GameObject _readyYet = null!;
    private readonly GameObject _masterPoint = null!;
    private readonly GameObject _loading = null!;
    private readonly GameObject _stamp = null!;

    private int _slotCount;

    /// <summary>Null for an empty seat.</summary>
    public RoomPlayer? Player { get; private set; }

    public GameObject StampAnchor => _stamp;

    /// <summary>A player who has not given the password of a private room yet is not ready, whatever it says.</summary>
    public static bool IsReady(RoomPlayer player) =>
        PlayerProperty.GetIsReadyDeck(player.Properties) && NetplayManager.Instance!.Admission.IsAdmitted(player);

    public void Initialize(int seat, int seatCount)
    {
        Object.Rectangle!.Width = (RowWidth + Gap) / seatCount - Gap;
        _seatIcon.Sprite = _seatSprites[seat];
        _slotCount = Math.Min(_panel.Length, Battles.BattleEnergy.SlotCount / seatCount);
        foreach (var (slot, panel) in _panel.Index())
            panel.Object.ActiveSelf = slot < _slotCount;
        Set(null);
    }

    /// <summary>Shows a member who is waiting for the battle, or an empty seat for null.</summary>
    public void Set(RoomPlayer? player)
    {
        Show(player, "募集中…", player is null ? [] : PlayerProperty.GetSelectedParties(player.Properties), usesPreviousLevel: false);
        _loading.ActiveSelf = player is null;
        if (player is null)
            return;
        var isHost = _masterPoint.ActiveSelf = NetplayUtil.IsDesignatedHost(player);
        _readyOK.ActiveSelf = !isHost && IsReady(player);
        _readyYet.ActiveSelf = !isHost && !IsReady(player);
    }

    /// <summary>Shows a name and units without any status mark.</summary>
    public void Show(RoomPlayer? player, string nameIfAbsent, Party?[] parties, bool usesPreviousLevel)
    {
        Player = player;
        // The local player's properties are empty once the connection is closed.
        _playerName.Content = player == Netplay.Client.Me ? GameData.Instance.Player.Name
            : player is null ? nameIfAbsent : NetplayProperty.GetName(player.Properties);
        _readyOK.ActiveSelf = _readyYet.ActiveSelf = _masterPoint.ActiveSelf = _loading.ActiveSelf = false;
        for (var slot = 0; slot < _slotCount; slot++)
            _panel[slot].SetSimplePanel(parties.ElementAtOrDefault(slot), usesPreviousLevel);
    }

    public IEnumerable<Party> GetParties() => _panel.Select(panel => panel.Party).OfType<Party>();
}
