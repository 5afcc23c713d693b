using System.Numerics;
using Orvane.Assets;
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Lets every player see what happens to a unit: things that appear on it, numbers, its end.</summary>
public abstract class UnitNetplayController : NetplayBehaviour
{
    private readonly Dictionary<string, GameObject> _guidParticles = [];
    private Unit? _unit;

    public Unit Unit => _unit ??= Object.Get<Unit>() ?? throw new InvalidOperationException($"{this} stands on no unit.");

    /// <summary>Asks every player's battle to take the unit out of the field.</summary>
    public void DestroyUnitObject(bool isContinue) =>
        NetplayMessageManager.Instance.ServeQueueTo(Audience.All, 0, NetplayView.ViewId, isContinue);

    /// <summary>Shows something at the unit.</summary>
    /// <param name="isChild">It goes with the unit; else it stays in the field.</param>
    /// <param name="duration">Seconds; 0 until it is destroyed.</param>
    /// <returns>Its id; empty when there is no such template.</returns>
    public string CreateParticle(GameObjectContainer template, bool isChild, float duration)
    {
        if (template.Asset is null)
            return "";
        var guid = Guid.NewGuid().ToString();
        NetplayView.Call(
            nameof(CreateParticleRPC), Audience.All, Netplay.Client.Me.Id, template.GetAssetName(), guid, isChild, duration);
        return guid;
    }

    public void DestroyParticle(string guid)
    {
        if (!NetplayView.IsMine)
            return;
        NetplayView.Call(nameof(DestroyParticleRPC), Audience.Others, guid);
        DestroyParticleRPC(guid);
    }

    public void CreateDamageLabel(Vector3 worldPos, int value, float damageRate) =>
        NetplayView.Call(nameof(CreateDamageLabelRPC), Audience.All, worldPos, value, damageRate);

    /// <summary>Shows the number to this player.</summary>
    protected abstract void ShowDamageLabel(Vector3 worldPos, int value, float damageRate);

    [RemoteCall]
    private void CreateDamageLabelRPC(Vector3 worldPos, int value, float damageRate) => ShowDamageLabel(worldPos, value, damageRate);

    [RemoteCall]
    private void CreateParticleRPC(int playerId, string assetName, string guid, bool isChild, float duration)
    {
        if (Asset.Load<Template>(assetName) is not { } template)
            return;
        var particle = Unit.Controller.CreateInstance(template);
        particle.Name = assetName;
        if (!isChild)
            particle.SetParent(IBattle.Instance.Field, keepWorldPlace: true);
        if (duration > 0)
            particle.Destroy(duration, Clock.Game);
        else
            _guidParticles[guid] = particle;
    }

    [RemoteCall]
    private void DestroyParticleRPC(string guid)
    {
        if (_guidParticles.Remove(guid, out var particle))
            particle.Destroy();
    }
}
