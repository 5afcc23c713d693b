using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Replicates an enemy's actions and shots.</summary>
public sealed class EnemyNetplayController : SpriteUnitNetplayController
{
    private EnemyUnit Enemy => (EnemyUnit)Unit;

    internal void TellBegin(ActionPattern pattern, bool isWaitingMotion) =>
        NetplayView.Call(nameof(ExecuteActionPatternRPC), Audience.Others, pattern.RegistedId, isWaitingMotion);

    internal void TellEnd(ActionPattern pattern) => NetplayView.Call(nameof(FinishActionPatternRPC), Audience.Others, pattern.RegistedId);

    [RemoteCall]
    private void ExecuteActionPatternRPC(int registedId, bool isWaitingMotion) => Enemy.Follow(registedId);

    [RemoteCall]
    private void FinishActionPatternRPC(int registedId) => Enemy.Follow(-1);
}
