using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Lets every player see what a cat casts and fires.</summary>
public sealed class PartyNetplayController : UnitNetplayController
{
    private PartyUnit Party => (PartyUnit)Unit;

    public void ShootMagic(Unit strikedUnit) => NetplayView.Call(
        nameof(ShootMagicRPC), Audience.All, Netplay.Client.Me.Id, strikedUnit.NetplayView.ViewId, Guid.NewGuid().ToString());

    public void LaunchShots(IReadOnlyList<ShotLauncherForm> launchers, float value, BoostProperties property) => NetplayView.Call(
        nameof(LaunchShotsRPC), Audience.All, Netplay.Client.Me.Id, NetplayView.ViewId,
        launchers.Select(_ => Guid.NewGuid().ToString()).ToArray(), launchers.Select(launcher => launcher.id).ToArray(), value, (int)property);

    [RemoteCall]
    private void ShootMagicRPC(int playerId, int strikedViewId, string id)
    {
        if (Unit.IsMine)
        {
            Unit.Controller.PlayShotMotion(onFinishedPlay: null);
            GameData.Instance.Achievement.RecordMagicUse();
        }
        Party.CastMagic(Netplay.Objects.Find(strikedViewId)?.Object.Get<Unit>(), id);
    }

    [RemoteCall]
    private void LaunchShotsRPC(int playerId, int viewId, string[] ids, int[] launchers, float value, int property)
    {
        if (Unit.IsMine)
            Unit.Controller.PlayShotMotion(onFinishedPlay: null);
        if (Netplay.Objects.Find(viewId)?.Object.Get<Unit>() is not { } striked || ids.Length != launchers.Length)
            return;
        for (var i = 0; i < launchers.Length; i++)
        {
            if (Asset.Load<ShotLauncherForm>(launchers[i]) is { } launcher)
                Unit.LaunchShot(launcher, striked, ids[i], Unit.Controller.MagicMuzzlePosition, value, (BoostProperties)property);
        }
    }
}
