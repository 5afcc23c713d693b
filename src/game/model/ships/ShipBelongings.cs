using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>The player's ships. The selected one is stored in the profile.</summary>
public sealed class ShipBelongings : FormBelongings<ShipForm, Ship>
{
    public Ship? Current => Find(GameData.Instance.Player.ShipId);

    public List<Ship> SortedById() => [.. Belongings.OrderBy(ship => ship.Id)];

    /// <summary>Selects a ship. The server is informed at the start of the next battle.</summary>
    public void Switch(Ship ship) => GameData.Instance.Player.ShipId = ship.Id;

    /// <summary>Replaces the contents with the list from the server and selects the first ship, until the profile is applied.</summary>
    public override void Set(IEnumerable<Ship> values)
    {
        // Open screens hold the instances, and would otherwise go on changing a copy that is no longer saved.
        base.Set([.. values.Select(received => Find(received.Id)?.CopyFrom(received) ?? received)]);
        if (Count > 0)
            Switch(this[0]);
    }

    public void AddCurrentAssetToRequest(Asset.DependencyMode dependencyMode) =>
        Form.AddToRequest<ShipForm>(Current?.Id ?? 0, dependencyMode);
}
