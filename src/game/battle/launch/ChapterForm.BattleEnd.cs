using Orvane.Battles;

namespace Orvane;

/// <summary>What happens when a battle of the chapter ends. Runs on every client in the room.</summary>
public abstract partial class ChapterForm
{
    /// <summary>The developer screen to which prototype battles return.</summary>
    private const string PrototypeChapterSelect = "Prototype/ChapterSelect.prefab";

    /// <summary>Called when the battle is won or lost. A win completes once the server has booked it.</summary>
    public virtual void OnFinishedBattle(bool isWon, Action completed)
    {
        if (GameData.Instance.IsPrototype)
        {
            completed();
        }
        else if (isWon)
        {
            BattleVictory.Settle(Battle.Instance, completed);
        }
        else
        {
            GameData.Instance.Save();
            BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
            completed();
        }
    }

    /// <summary>Called when the player leaves a battle without winning.</summary>
    /// <param name="isMasterClientSwitched">Whether the original master has left.</param>
    public virtual void OnQuitBattle(bool isMasterClientSwitched)
    {
        var parameter = IBattle.Instance.Parameter;
        BattleData.Instance.Remove(isClearInstance: true);
        if (GameData.Instance.IsPrototype)
        {
            ReturnToChapterSelect(parameter);
            return;
        }

        // A guest fought in the master's chapter, but the server needs the guest's own record of it.
        var chapter = (parameter.IsMasterClient ? null : Belonging) ?? parameter.Chapter!;
        Net.Instance
            .AddRequest(new RetireRequest(chapter, parameter.battleMode, parameter.IsMasterClient))
            .Request(Net.RequestingLevel.Should);
        if (parameter.battleMode == BattleMode.Multi)
        {
            parameter.sharedProperty!.success = false;
            parameter.MasterClientSwitched = isMasterClientSwitched;
            Frameworks.Controller.Create(ScreenNames.MultiResult, parameter);
            return;
        }
        NetplayManager.Instance!.Disconnect();
        parameter.TransitionToAreaSelect(result: null);
    }

    /// <summary>Called when the victory celebration starts. Opens the result screen once its music has ended.</summary>
    public virtual void OnFinishedBattleClear(Component owner) => owner.Start(LeaveAfterMusic());

    private static IEnumerator<Wait> LeaveAfterMusic()
    {
        // If the jingle could not be loaded, the battle's music is still looping and would never end.
        yield return Wait.For(MusicManager.WaitForJingle());
        yield return Wait.While(() => IBattle.Instance.Progress?.IsGameOver == false);
        var parameter = IBattle.Instance.Parameter;
        if (GameData.Instance.IsPrototype)
        {
            BattleData.Instance.Remove(isClearInstance: true);
            ReturnToChapterSelect(parameter);
        }
        else if (parameter.battleMode == BattleMode.Multi)
        {
            parameter.sharedProperty!.success = true;
            Frameworks.Controller.Create(ScreenNames.MultiResult, parameter);
            SendShowMultiResult();
        }
        else
        {
            NetplayManager.Instance!.Disconnect();
            Frameworks.Controller.Create(ScreenNames.ResultTop, parameter);
        }
    }

    /// <summary>Makes the guests cut their fanfare short, so that all players reach the result together.</summary>
    private static void SendShowMultiResult()
    {
        if (Netplay.Client.IsMaster)
            NetplayMessageManager.Instance.ServeProperty(MessageKey.ShowMultiResult);
    }

    private static void ReturnToChapterSelect(BattleParameter parameter)
    {
        NetplayManager.Instance!.Disconnect();
        PrefabControllerActivator.SharedInstance.Replace(PrototypeChapterSelect, parameter, null, null);
    }
}
