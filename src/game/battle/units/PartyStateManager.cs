using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>What the players share of a cat or the ship.</summary>
public sealed class PartyStateManager : UnitStateManager
{
    private bool _isFinishStrike;

    public UnitStateType State { get; set; }

    /// <summary>Ends the cat's flight in every player's game, once.</summary>
    public void FinishStrike()
    {
        if (_isFinishStrike)
            return;
        _isFinishStrike = true;
        NetplayView.Call(nameof(RPCFinishStrike), Audience.All);
    }

    [RemoteCall]
    private void RPCFinishStrike() => ((PartyUnit)Unit).FinishStrike();
}
