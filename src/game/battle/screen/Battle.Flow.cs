namespace Orvane.Battles;

// The battle's public flow operations. Each one forwards to the class that owns the state.
public sealed partial class Battle : IDragBegin, IDrag, IDragEnd
{
    private readonly BattleClear _battleClear = null!;
    private readonly CutIn _cutIn = null!;

    private BattleEnd _end = null!;
    private ContinueFlow _continueFlow = null!;
    private PauseFlow _pauseFlow = null!;
    private FieldMessages _fieldMessages = null!;

    /// <summary>Null until the local player's launcher exists.</summary>
    private LaunchGesture? _gesture;

    /// <inheritdoc cref="BattleEnd.IsOver"/>
    public bool IsGameOver => _end.IsOver;
    public bool IsSuccess => _end.IsSuccess;
    public bool IsPlay => _started && !_end.IsOver;

    /// <summary>True while the clock of a running battle is paused.</summary>
    public bool IsPause => _battleTime.IsPause && IsPlay;
    public bool IsLastWave => _waveManager.IsFinalWave;

    public void TryJudge() => _end.TryJudge();

    /// <inheritdoc cref="BattleEnd.FinishBattle"/>
    public void FinishBattle(bool success, bool forceQuit, bool isIgnoreOver) => _end.FinishBattle(success, forceQuit, isIgnoreOver);

    /// <inheritdoc cref="BattleEnd.Quit"/>
    public void Quit() => _end.Quit();

    /// <inheritdoc cref="ContinueFlow.Continue"/>
    public void Continue() => _continueFlow.Continue();

    /// <inheritdoc cref="ContinueFlow.ContinueForCommon"/>
    public void ContinueForCommon() => _continueFlow.ContinueForCommon();

    /// <inheritdoc cref="ContinueFlow.RetryWave"/>
    public void RetryWave() => _continueFlow.RetryWave();

    /// <inheritdoc cref="ContinueFlow.Retire"/>
    public void OnPressQuit() => _continueFlow.Retire();

    /// <inheritdoc cref="BattleEnd.AskToLeaveOthers"/>
    public void OnPressLeave() => _end.AskToLeaveOthers();

    public void OnPressPause() => _pauseFlow.Pause();
    public void Resume() => _pauseFlow.Resume();

    /// <inheritdoc cref="FieldMessages.PlaySkillCutIn"/>
    public bool PlaySkillCutIn(int slot, Action completed) => _fieldMessages.PlaySkillCutIn(slot, completed);

    /// <inheritdoc cref="FieldMessages.IsLastEnemy"/>
    public bool IsLastEnemy(EnemyUnit enemy) => _fieldMessages.IsLastEnemy(enemy);

    void IDragBegin.OnDragBegin(PointerEvent pointer) => _gesture?.OnBeginDrag(pointer);
    void IDrag.OnDrag(PointerEvent pointer) => _gesture?.OnDrag(pointer);
    void IDragEnd.OnDragEnd(PointerEvent pointer) => _gesture?.OnEndDrag(pointer);

    /// <summary>Resumes the clock after a banner, a cut-in or the bomb, unless the battle has ended in the meantime.</summary>
    internal void ResumeClockUnlessOver(PauseCause cause)
    {
        if (!IsGameOver)
            _battleTime.Resume(cause);
    }

    /// <summary>Handles a room message for as long as the battle exists. <see cref="MessageRule"/> defines who may send it.</summary>
    internal void Listen(MessageKey key, Action<object?[]> handler) =>
        NetplayMessageManager.Instance.SetReceivedEvent(key, Object, handler);

    /// <summary>Handles a room message whose value is a slot, if the sender controls that slot.</summary>
    internal void ListenForSlot(MessageKey key, Action<int> handler) =>
        NetplayMessageManager.Instance.SetReceivedEvent(key, Object, (values, sender) =>
        {
            if (duverePanel.IsControlledBy((int)values[0]!, sender))
                handler((int)values[0]!);
        });

    private void CreateFlows()
    {
        _fieldMessages = new FieldMessages(this, _cutIn);
        _end = new BattleEnd(
            this,
            succeed: () => _battleClear.TryShow(_fieldMessages.TreasureBoxEffectPosition ?? default),
            fail: () => _continueFlow.Fail());
        _pauseFlow = new PauseFlow(this, _end);
        _continueFlow = new ContinueFlow(this, _end, _animationUiRoot);
    }

    private void ListenToRoom()
    {
        var netplay = NetplayManager.Instance!;
        netplay.onNetplayPlayerDisconnected = _fieldMessages.OnDisconnectedPlayer;
        netplay.onMasterClientSwitched = _ => _end.OnMasterClientSwitched();
        netplay.onConnectionFail = _end.OnConnectionFail;
        foreach (var leaver in Players.Where(player => !player.IsActive))
            _fieldMessages.OnDisconnectedPlayer(leaver);
    }

    private void ListenToMessages()
    {
        _fieldMessages.ListenToMessages();
        _pauseFlow.ListenToMessages();
        _end.ListenToMessages();
        _continueFlow.ListenToMessages();
    }

    /// <summary>Pauses the battle when the window is minimised or the computer has slept.</summary>
    private void OnApplicationPause(bool isPaused)
    {
        if (!isPaused)
            return;
        _isPauseDue = !_started;
        OnPressPause();
    }
}
