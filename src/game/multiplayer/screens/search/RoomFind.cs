using Orvane.Battles;

namespace Orvane.RoomFinds;

/// <summary>The view of the room search, which reads the server's room directory.</summary>
public sealed class RoomFind : RootObject
{
    public const int MaxRoomCount = 5;

    private readonly GameObject _roomPanelRoot = null!;
    private readonly Template _roomPanel = null!;
    private readonly GameObject _emptyNotice = null!;

    private RoomFilterParameter _roomFilterParameter = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _roomFilterParameter = parameter as RoomFilterParameter ?? RoomFilterParameter.Load();
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => Reappear();

    /// <summary>Searches again.</summary>
    public void Reappear()
    {
        if (_roomFilterParameter.world?.Quest?.InDuration(ServerTime.Now) != true)
            _roomFilterParameter.world = null;
        Net.Instance.AddQuery(new FindRoomRequest(_roomFilterParameter), reply => Show(reply.Rooms))
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private void Show(MultiRoom[] rooms)
    {
        if (IsDestroyed)
            return;
        var shown = rooms.Where(room => room.Chapter.Form is { } form && _roomFilterParameter.WantsRewardsOf(form)).Take(MaxRoomCount);
        ListHelper.Fill(
            _roomPanelRoot, _roomPanel, shown, (RoomPanel row, MultiRoom room) => row.Set(room, OnPressRoomPanel), _emptyNotice);
    }

    private void OnPressRoomPanel(MultiRoom room)
    {
        var quest = QuestParameterFactory.Create(room.Chapter.Type ?? QuestType.Others)!;
        quest.roomJoinInfo = new() { roomName = room.Name, isFindRoom = true };
        quest.enterRoomType = EnterRoomType.Join;
        quest.Chapter = room.Chapter;
        quest.battleMode = BattleMode.Multi;
        Frameworks.Controller.Create<RoomStandByController>(quest);
    }

    private void OnPressResetRoom() => Reappear();

    private void OnPressRoomFilterButton() => PopupController.Create<RoomFilterPopupController>(_roomFilterParameter);
}
