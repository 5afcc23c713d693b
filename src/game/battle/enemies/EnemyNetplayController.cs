/*
 * Tells the other clients when an enemy's action pattern starts or finishes, sending only its
 * RegistedId; their handlers record the executing pattern and do not run it.
 */
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Replicates an enemy's actions and shots.</summary>
public sealed class EnemyNetplayController : SpriteUnitNetplayController
{
    private EnemyUnit Enemy => (EnemyUnit)Unit;

    internal void SendActionStarted(ActionPattern pattern, bool isWaitingMotion) =>
        NetplayView.Call(nameof(ExecuteActionPatternRPC), Audience.Others, pattern.RegistedId, isWaitingMotion);

    internal void FinishActionPattern(ActionPattern pattern) =>
        NetplayView.Call(nameof(FinishActionPatternRPC), Audience.Others, pattern.RegistedId);

    [RemoteCall]
    private void ExecuteActionPatternRPC(int registedId, bool isWaitingMotion) => Enemy.SetRemoteActionPattern(registedId);

    /// <summary>
    /// The id goes unused: -1 matches no index, so the receiver's executing pattern becomes null.
    /// </summary>
    [RemoteCall]
    private void FinishActionPatternRPC(int registedId) => Enemy.SetRemoteActionPattern(-1);
}
