namespace Orvane.MultiResults;

/// <summary>The view of a room's result. The members can follow each other and send stamps until the countdown ends.</summary>
public sealed class MultiResult : RootObject
{
    private const int CountdownSeconds = 15;

    private readonly Text _nameText = null!;
    private readonly GameObject _clearImage = null!;
    private readonly GameObject _gameOverImage = null!;
    private readonly Text? _gameOverText;
    private readonly PlayersResultDeckPanel _playersDeckPanel = null!;
    private readonly StampHelper _stamps = null!;
    private readonly Text _countDown = null!;

    private BattleParameter _param = null!;
    private bool _isLeaving;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (BattleParameter)parameter!;
        var shared = _param.sharedProperty!;
        var netplay = NetplayManager.Instance!;
        netplay.ClearHooks();
        netplay.onConnectionFail = () => netplay.Disconnect();

        QuestHelper.SetChapterName(_nameText, _param.Chapter!);
        _clearImage.ActiveSelf = shared.success;
        _gameOverImage.ActiveSelf = !shared.success;
        // The others' battle may still go on.
        if (_param.HasLeftOthers)
            _gameOverText?.Content = "離脱しました";
        _playersDeckPanel.Set(_param);
        _stamps.Listen(_playersDeckPanel.FindMultiDeckPage);
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        // The master takes over this player's slots once it has left the room.
        if (_param.HasLeftOthers)
            NetplayManager.Instance!.Disconnect();
        if (_param.MasterClientSwitched)
            DialogHelper.CreateDialog("ホスト切断", "ホストが切断したためバトルが終了されました");
        Start(CountDownTimer());
    }

    public void OnPressOkBitton()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        var quest = _param.questParameter!;
        if (_param.sharedProperty!.success)
            Frameworks.Controller.Create(ScreenNames.ResultTop, _param);
        else if (quest.roomJoinInfo?.isFindRoom == true)
            RoomExit.GoHome(quest);
        else
            RoomExit.GoAreaSelect(quest);
    }

    private IEnumerator<Wait> CountDownTimer()
    {
        // The end of the countdown would take a dialog away unread.
        yield return Wait.Until(() => Controller.IsOnTop);
        for (var seconds = CountdownSeconds; seconds >= 0; seconds--)
        {
            UIHelper.SetNumber(_countDown, seconds);
            yield return Wait.Seconds(1, Clock.Real);
        }
        // A follow request may be in flight, or have failed.
        yield return Wait.While(() => LoadingPopupController.Exists || Net.Instance.UnansweredError is not null);
        OnPressOkBitton();
    }
}
