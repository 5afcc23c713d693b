using System.Numerics;
using Orvane.Battles.Shots;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Handles the room messages about things in the field: removed units and shots, cut-ins and the victory chest.</summary>
internal sealed class FieldMessages(Battle battle, CutIn cutIn)
{
    /// <summary>Where the last enemy was defeated, in canvas coordinates; null until then.</summary>
    public Vector2? TreasureBoxEffectPosition { get; private set; }

    private UnitManager Units => battle.UnitManager;

    public void ListenToMessages()
    {
        NetplayMessageManager.Instance.SetReceivedEvent(
            MessageKey.DestroyUnit,
            battle.Object,
            (values, sender) => OnReceivedDestroyUnit((int)values[0]!, (bool)values[1]!, sender));
        battle.Listen(MessageKey.DestroyShot, values => OnReceivedDestroyShot((string)values[0]!));
        battle.ListenForSlot(MessageKey.SkillCutIn, OnReceivedCutIn);
        battle.Listen(MessageKey.TreasureBoxPosition, values => OnReceiveSyncTreasureBoxPosition((Vector2?)values[0]));
    }

    /// <summary>Plays a slot's skill cut-in on every client, unless another cut-in is playing.</summary>
    /// <returns>Whether it started. Only then is the callback invoked, at its end.</returns>
    public bool PlaySkillCutIn(int slot, Action completed)
    {
        if (cutIn.IsPlaying || battle.GetCharacter(slot) is not { } party)
            return false;
        NetplayMessageManager.Instance.ServeProperty(MessageKey.SkillCutIn, slot);
        cutIn.Play(party, completed);
        return true;
    }

    /// <summary>Whether defeating this enemy ends the battle. Always false on guests.</summary>
    public bool IsLastEnemy(EnemyUnit enemy)
    {
        var waves = battle.WaveManager;
        if (!Netplay.Client.IsMaster || !waves.IsFinalWave || TreasureBoxEffectPosition is not null)
            return false;
        return enemy.IsBoss && Units.GetEnemyBossCount(BossRank.Boss) == 1
            || waves.EnemySpawner.RemainingCountOfFixedEnemyInCurrentWave == 0 && Units.EnemyCount == 1
            && !EnemyUnit.IsSimultaneousDestruction;
    }

    /// <summary>The master takes over the slots and the landed cats of a player who has left.</summary>
    public void OnDisconnectedPlayer(RoomPlayer leaver)
    {
        if (!Netplay.Client.IsMaster)
            return;
        battle.Energy.ReAuthorize();
        foreach (var unit in Units.FindPartiesByType(UnitStateType.Combat))
        {
            if (unit.NetplayView.OwnerId == leaver.Id && !unit.IsDefenseLine)
                unit.RunOptionalCollisions();
        }
    }

    private static void OnReceivedDestroyShot(string id)
    {
        if (Shot.Shots.TryGetValue(id, out var shot))
            shot.Object.Destroy();
    }

    private void OnReceivedDestroyUnit(int viewId, bool isContinue, RoomPlayer sender)
    {
        switch (Netplay.Objects.Find(viewId)?.Object.Get<Unit>())
        {
            case PartyUnit party when !party.IsDefenseLine && party.NetplayView.IsCommandedBy(sender):
                Units.RemoveParty(party);
                party.Object.Destroy();
                break;
            case EnemyUnit enemy when Units.FindEnemies().Contains(enemy):
                var (isLastEnemy, isLastWave) = (IsLastEnemy(enemy), battle.IsLastWave);
                if (isLastEnemy)
                {
                    TreasureBoxEffectPosition = battle.GetUIPointToWorldPoint(enemy.Object.Position);
                    NetplayMessageManager.Instance.ServeProperty(MessageKey.TreasureBoxPosition, TreasureBoxEffectPosition);
                }
                Units.RemoveEnemy(enemy, isContinue);
                enemy.DestroyAction(isRemove: isContinue, isLastEnemy, isLastWave);
                break;
        }
    }

    private void OnReceiveSyncTreasureBoxPosition(Vector2? position) => TreasureBoxEffectPosition = position;

    private void OnReceivedCutIn(int slot)
    {
        // A cut-in restores the time scale that it found, which would make the victory's slow motion permanent.
        if (!battle.IsGameOver && battle.GetCharacter(slot) is { } party)
            cutIn.Play(party, completed: null);
    }
}
