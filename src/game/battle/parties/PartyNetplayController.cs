using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Replicates a cat's magic and shots.</summary>
public sealed class PartyNetplayController : SpriteUnitNetplayController
{
    private PartyUnit Party => (PartyUnit)Unit;

    public void ShootMagic(Unit strikedUnit) => NetplayView.Call(
        nameof(ShootMagicRPC), Audience.All, Netplay.Client.Me.Id, strikedUnit.NetplayView.ViewId, Guid.NewGuid().ToString());

    [RemoteCall(ByAnyone = true)]
    private void ShootMagicRPC(int playerId, int strikedViewId, string id)
    {
        if (Unit.IsMine)
        {
            Unit.Controller.PlayShotMotion(onFinishedPlay: null);
            GameData.Instance.Achievement.RecordMagicUse();
        }
        Party.CastMagic(Netplay.Objects.Find(strikedViewId)?.Object.Get<Unit>(), id);
    }

    protected override void OnLaunchShots()
    {
        if (Unit.IsMine)
            Unit.Controller.PlayShotMotion(onFinishedPlay: null);
    }
}
