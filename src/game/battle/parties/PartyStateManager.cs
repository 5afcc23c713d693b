using System.Numerics;
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>The replicated state of a cat or the ship.</summary>
public sealed class PartyStateManager : UnitStateManager
{
    private bool _isFinishStrike;

    public UnitStateType State { get; set; }

    /// <summary>True if the end of the flight was received before the cat was initialised on this client.</summary>
    public bool WillFinishStrike { get; set; }

    /// <summary>True once the cat has been initialised from its instantiation data.</summary>
    internal bool IsPrepared { get; set; }

    private PartyUnit Party => (PartyUnit)Unit;

    /// <summary>Ends the cat's flight on every client. Repeated calls do nothing.</summary>
    public void FinishStrike()
    {
        if (_isFinishStrike)
            return;
        _isFinishStrike = true;
        NetplayView.Call(nameof(RPCFinishStrike), Audience.All);
    }

    /// <summary>Knocks the cat back towards the ship.</summary>
    public void ExecuteKnockback(float power) => NetplayView.Call(nameof(RPCExecuteKnockback), Audience.All, power);

    /// <summary>Blows the cat away.</summary>
    /// <param name="power">Points towards the source of the wind.</param>
    public void ExecuteBlow(Vector2 power) => NetplayView.Call(nameof(RPCExecuteBlow), Audience.All, power);

    [RemoteCall]
    private void RPCFinishStrike()
    {
        if (IsPrepared)
            Party.FinishStrike();
        else
            WillFinishStrike = true;
    }

    [RemoteCall]
    private void RPCExecuteKnockback(float power) =>
        Push(new Vector2(0, -Consts.KnockbackVelocity * power), Consts.KnockbackWaitingTime * power);

    [RemoteCall]
    private void RPCExecuteBlow(Vector2 power) => Push(-Consts.BlowVelocity * power, Consts.BlowWaitingTime * power.Length());

    private void Push(Vector2 velocity, float waitingTime)
    {
        if (!float.IsFinite(velocity.LengthSquared()))
            return;
        Party.Velocity = velocity;
        Party.Wait(waitingTime);
        Party.Controller.PlayKnockback(waitingTime);
    }
}
