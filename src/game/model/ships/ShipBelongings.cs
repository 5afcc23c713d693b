using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>The player's ships. The selected one is stored in the profile.</summary>
public sealed class ShipBelongings : FormBelongings<ShipForm, Ship>
{
    /// <summary>The selected ship, or the first one until the profile is applied.</summary>
    public Ship? Current => Find(GameData.Instance.Player.ShipId) ?? Belongings.FirstOrDefault();

    public List<Ship> SortedById() => [.. Belongings.OrderBy(ship => ship.Id)];

    /// <summary>Selects a ship. The server is informed at the start of the next battle.</summary>
    public void Switch(Ship ship) => GameData.Instance.Player.ShipId = ship.Id;

    // Open screens hold the instances, and would otherwise go on changing a copy that is no longer saved.
    public override void Set(IEnumerable<Ship> values) =>
        base.Set([.. values.Select(received => Find(received.Id)?.CopyFrom(received) ?? received)]);

    public void AddCurrentAssetToRequest(Asset.DependencyMode dependencyMode) =>
        Form.AddToRequest<ShipForm>(Current?.Id ?? 0, dependencyMode);
}
