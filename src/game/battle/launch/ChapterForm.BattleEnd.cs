using Orvane.Battles;

namespace Orvane;

/// <summary>How a battle of the chapter ends. Every player of a room goes through it in his own game.</summary>
public abstract partial class ChapterForm
{
    /// <summary>Screens that developers start battles from take the player back to this one.</summary>
    private const string PrototypeChapterSelect = "Prototype/ChapterSelect.prefab";

    /// <summary>The battle is decided.</summary>
    public virtual void OnFinishedBattle(bool isWon, Action completed)
    {
        if (!isWon && !GameData.Instance.IsPrototype)
        {
            GameData.Instance.Save();
            BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
        }
        completed();
    }

    /// <summary>The player leaves a battle that he has not won.</summary>
    /// <param name="isMasterClientSwitched">Who led it has left before.</param>
    public virtual void OnQuitBattle(bool isMasterClientSwitched)
    {
        var parameter = IBattle.Instance.Parameter;
        BattleData.Instance.Remove(isClearInstance: true);
        if (GameData.Instance.IsPrototype)
        {
            ReturnToChapterSelect(parameter);
            return;
        }

        // A guest has fought in the leader's chapter. The server wants to hear of his own.
        var chapter = (parameter.IsMasterClient ? null : Belonging) ?? parameter.Chapter!;
        Net.Instance
            .AddRequest(new RetireRequest(chapter, parameter.battleMode, parameter.IsMasterClient))
            .Request(Net.RequestingLevel.Should);
        if (parameter.battleMode == BattleMode.Multi)
        {
            parameter.sharedProperty!.success = false;
            parameter.MasterClientSwitched = isMasterClientSwitched;
            Frameworks.Controller.Create("MultiResult", parameter);
            return;
        }
        NetplayManager.Instance!.Disconnect();
        parameter.TransitionToAreaSelect(unlocked: null);
    }

    /// <summary>The victory is being celebrated. When its music is over the player goes on.</summary>
    public virtual void OnFinishedBattleClear(Component owner) => owner.Start(LeaveAfterMusic());

    private static IEnumerator<Wait> LeaveAfterMusic()
    {
        yield return Wait.While(() => MusicManager.IsPlaying || IBattle.Instance.Progress?.IsGameOver == false);
        var parameter = IBattle.Instance.Parameter;
        if (GameData.Instance.IsPrototype)
        {
            BattleData.Instance.Remove(isClearInstance: true);
            ReturnToChapterSelect(parameter);
        }
        else if (parameter.battleMode == BattleMode.Multi)
        {
            parameter.sharedProperty!.success = true;
            Frameworks.Controller.Create("MultiResult", parameter);
            if (Netplay.Client.IsMaster)
                NetplayMessageManager.Instance.ServeProperty(29);
        }
        else
        {
            NetplayManager.Instance!.Disconnect();
            Frameworks.Controller.Create("ResultTop", parameter);
        }
    }

    private static void ReturnToChapterSelect(BattleParameter parameter)
    {
        NetplayManager.Instance!.Disconnect();
        PrefabControllerActivator.SharedInstance.Replace(PrototypeChapterSelect, parameter, null, null);
    }
}
