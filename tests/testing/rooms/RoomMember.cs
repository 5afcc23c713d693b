using Orvane.Battles;
using Orvane.Rooms;
using Tessel;

namespace Orvane.Testing;

/// <summary>One player's game in a <see cref="RoomMatch"/>.</summary>
public sealed class RoomMember(TestGame test, int seat)
{
    public TestGame Test => test;

    /// <summary>The player's position when the room was full; 0 for the host.</summary>
    public int Seat => seat;

    /// <summary>False freezes the game, as if its process had hung or been killed.</summary>
    public bool IsRunning { get; set; } = true;

    /// <summary>The player's input, advanced by one element per frame.</summary>
    public IEnumerator<int>? Input { get; set; }

    /// <summary>The coroutine that takes the player from the room into the battle.</summary>
    public Engine.Routine? Launch { get; set; }

    public InProcessNetwork.Transport Transport => Do(() => (InProcessNetwork.Transport)Netplay.Client.Transport!);

    /// <summary>The battle's parameter once the player has reached the result screen; null before.</summary>
    public BattleParameter? Result { get; private set; }

    public T Do<T>(Func<T> action)
    {
        using var _ = test.Game.Enter();
        return action();
    }

    public void Do(Action action)
    {
        using var _ = test.Game.Enter();
        action();
    }

    public void Step()
    {
        using var _ = test.Game.Enter();
        if (Input?.MoveNext() == false)
            Input = null;
        test.Step();
        if (!Battle.HasInstance && PrefabControllerActivator.SharedInstance.CurrentRootController is MultiResultController screen)
            Result ??= (BattleParameter?)screen.parameter;
    }

    public override string ToString() => Do(() => $"player {Netplay.Client.Me.Id}: {string.Join(" | ", test.Hand.Texts())}");
}
