using System.Numerics;
using Orvane.Battles.Shots;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Handlers for the battle's room messages. <see cref="MessageRule"/> defines which players may send each one.</summary>
public sealed partial class Battle
{
    private readonly CutIn _cutIn = null!;

    /// <summary>Where the last enemy was defeated, in canvas coordinates.</summary>
    private Vector2? _treasureBoxEffectPosition;

    public bool IsLastWave => _waveManager.NextWave is null;

    /// <summary>Plays a slot's skill cut-in on every client, unless another cut-in is playing.</summary>
    /// <returns>Whether it started. Only then is the callback invoked, at its end.</returns>
    public bool PlaySkillCutIn(int slot, Action completed)
    {
        if (_cutIn.IsPlaying || GetCharacter(slot) is not { } party)
            return false;
        NetplayMessageManager.Instance.ServeProperty(8, slot);
        _cutIn.Play(party, completed);
        return true;
    }

    /// <summary>Whether defeating this enemy ends the battle. Always false on guests.</summary>
    public bool IsLastEnemy(EnemyUnit enemy)
    {
        if (!Netplay.Client.IsMaster || !_waveManager.IsFinalWave || _treasureBoxEffectPosition is not null)
            return false;
        return enemy.IsBoss && unitManager.GetEnemyBossCount(BossRank.Boss) == 1
            || _waveManager.EnemySpawner.RemainingCountOfFixedEnemyInCurrentWave == 0 && unitManager.EnemyCount == 1
                && !EnemyUnit.IsSimultaneousDestruction;
    }

    private void ListenToRoom()
    {
        var netplay = NetplayManager.Instance!;
        netplay.onNetplayPlayerConnected = null;
        netplay.onNetplayPlayerDisconnected = OnDisconnectedPlayer;
        netplay.onMasterClientSwitched = _ => OnMasterClientSwitched();
        netplay.onConnectionFail = () => PopupHelper.PopupBattleConnectionError(Quit);
    }

    private void ListenToMessages()
    {
        Listen(0, values => OnReceivedDestroyUnit((int)values[0]!, (bool)values[1]!));
        Listen(7, values => OnReceivedDestroyShot((string)values[0]!));
        Listen(8, values => OnReceivedCutIn((int)values[0]!));
        Listen(15, values => OnReceivedFinishBattle((bool)values[0]!, (bool)values[1]!));
        Listen(19, _ => ShowPause());
        Listen(20, _ => OnReceivedClosePausePopup());
        Listen(21, _ => OnReceivedContinue());
        Listen(22, _ => Quit());
        Listen(27, values => _treasureBoxEffectPosition = (Vector2?)values[0]);
        Listen(29, _ => OnReceivedShowMultiResult());

        void Listen(int key, Action<object?[]> handler) => NetplayMessageManager.Instance.SetReceivedEvent(key, Object, handler);
    }

    private void OnReceivedDestroyUnit(int viewId, bool isContinue)
    {
        switch (Netplay.Objects.Find(viewId)?.Object.Get<Unit>())
        {
            case PartyUnit party:
                unitManager.RemoveParty(party);
                party.Object.Destroy();
                break;
            case EnemyUnit enemy when unitManager.FindEnemies().Contains(enemy):
                var (isLastEnemy, isLastWave) = (IsLastEnemy(enemy), IsLastWave);
                if (isLastEnemy)
                {
                    _treasureBoxEffectPosition = GetUIPointToWorldPoint(enemy.Object.Position);
                    NetplayMessageManager.Instance.ServeProperty(27, _treasureBoxEffectPosition);
                }
                unitManager.RemoveEnemy(enemy, isContinue);
                enemy.DestroyAction(isRemove: isContinue, isLastEnemy, isLastWave);
                break;
        }
    }

    private void OnReceivedDestroyShot(string id)
    {
        if (Shot.Shots.TryGetValue(id, out var shot))
            shot.Object.Destroy();
    }

    private void OnReceivedCutIn(int slot)
    {
        if (GetCharacter(slot) is { } party)
            _cutIn.Play(party, completed: null);
    }

    private void OnReceivedShowMultiResult()
    {
        if (PrefabControllerActivator.SharedInstance.CurrentRootController == Controller)
            MusicManager.Stop();
    }

    private void OnDisconnectedPlayer(RoomPlayer leaver)
    {
        if (!Netplay.Client.IsMaster)
            return;
        energy.ReAuthorize();
        foreach (var unit in unitManager.FindPartiesByType(UnitStateType.Combat))
        {
            if (unit.NetplayView.OwnerId == leaver.Id && !unit.IsDefenseLine)
                unit.RunOptionalCollisions();
        }
    }

    /// <summary>The battle cannot go on without its original master, so each client leaves.</summary>
    private void OnMasterClientSwitched()
    {
        if (_success)
            return;
        _masterClientSwitched = true;
        (_over, _success) = (true, false);
        OnReceivedFinishBattle(success: false, forceQuit: true);
    }
}
