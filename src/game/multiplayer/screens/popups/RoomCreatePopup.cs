namespace Orvane.RoomCreatePopups;

/// <summary>Asks for the size of a new room and, for a private one, its password.</summary>
public sealed class RoomCreatePopup : RootObject
{
    private readonly Toggle _privateToggle = null!;
    private readonly TextField _secretNumber = null!;
    private readonly Toggle _3playerToggle = null!;
    private readonly Button _roomCreateButton = null!;

    private QuestParameter _questParameter = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _questParameter = parameter as QuestParameter ?? NormalQuestParameter.OfFirstChapter();
        if (_questParameter.roomCreateInfo is { roomType: RoomType.Private } previous)
        {
            _privateToggle.SetWithoutNotify(true);
            _secretNumber.Content = previous.secret;
        }
        EnablePressButton();
        base.WillAppear(parameter, completion);
    }

    private static string GetRoomName(RoomType type) => $"{GameData.Instance.Player.Id}_{type}";

    private void OnChangedPrivateToggle(bool isOn) => EnablePressButton();

    private void OnChangedSecret(string text) => EnablePressButton();

    private void EnablePressButton()
    {
        _secretNumber.IsInteractable = _privateToggle.IsOn;
        _secretNumber.Object.Get<Picture>()!.Color = Color.White.WithAlpha(_privateToggle.IsOn ? 1 : 0.4f);
        _roomCreateButton.IsInteractable = !_privateToggle.IsOn || _secretNumber.Content.Length == _secretNumber.MaxLength;
    }

    private void OnCreate()
    {
        var type = _privateToggle.IsOn ? RoomType.Private : RoomType.Open;
        _questParameter.enterRoomType = EnterRoomType.Create;
        _questParameter.roomJoinInfo = null;
        _questParameter.roomCreateInfo = new()
        {
            roomType = type,
            roomName = GetRoomName(type),
            roomSizeType = _3playerToggle.IsOn ? RoomSizeType.Player3 : RoomSizeType.Player2,
            secret = _privateToggle.IsOn ? _secretNumber.Content : "",
        };
        // A private room that was picked and then cancelled has left its host's progress in the parameter.
        _questParameter.UseOwnChapter();
        ClosePopup(notifyParent: false);
        Frameworks.Controller.Create<RoomStandByController>(_questParameter);
    }
}
