using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>The player's ships. The profile names the one that sails.</summary>
public sealed class ShipBelongings : FormBelongings<ShipForm, Ship>
{
    public Ship? Current => Find(GameData.Instance.Player.ShipId);

    /// <summary>The server learns of it with the next battle.</summary>
    public void Switch(Ship ship) => GameData.Instance.Player.ShipId = ship.Id;

    /// <summary>Takes over the server's list; the first ship sails until the profile names another.</summary>
    public override void Set(IEnumerable<Ship> values)
    {
        base.Set(values);
        if (Count > 0)
            Switch(this[0]);
    }

    public void AddCurrentAssetToRequest(Asset.DependencyMode dependencyMode) =>
        Form.AddToRequest<ShipForm>(Current?.Id ?? 0, dependencyMode);
}
