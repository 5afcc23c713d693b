/*
 * Builds the ship calls to the server and reads their replies. FindRequest is answered by a
 * FindResponse, which turns the reply into Ship objects, while the other two post changes.
 * PowerUpRequest fixes its parameters in the constructor, whereas AddRequest builds them from its
 * list at the moment they are asked for.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.Ships;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/ships/find.mpac";
}

public sealed class FindResponse : Response
{
    public Ship[] Ships { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Ships = reply.ParseList<Ship>("ships");
}

/// <summary>Upgrades a piece of equipment by one level. The cost is captured when the request is created.</summary>
public sealed class PowerUpRequest : Request
{
    private readonly Dictionary<string, object> _parameters;

    public PowerUpRequest(Ship ship, ShipEquipmentType type)
    {
        // Stays empty when the ship names no item for this type; the empty list is still sent
        // under "items".
        var items = new List<object>();
        if (ship.GetNextCustomizeItem(type) is { } item)
            items.Add(new Dictionary<string, object> { ["id"] = item.id, ["cnt"] = ship.GetNextCustomizeItemCount(type) });
        // Later changes to the ship do not alter these values, because CreateParameters hands out
        // this same dictionary.
        _parameters = new()
        {
            ["ship_id"] = ship.Id,
            ["cost"] = ship.GetNextNormalCoin(type),
            ["equipment_type"] = (int)type,
            ["items"] = items,
        };
    }

    public override string Path => "/ships/power_up.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => _parameters;
}

/// <summary>Reports ships that the player has earned.</summary>
public sealed class AddRequest : Request
{
    public List<int> ShipIds { get; } = [];

    public override string Path => "/ships/add.mpac";
    public override Method Method => Method.Post;
    /// <summary>
    /// Ids added after this call are missing from the dictionary it returned.
    /// </summary>
    public override Dictionary<string, object> CreateParameters() => new() { ["ships"] = ShipIds.ConvertAll(id => (object)id) };

    public void AddShip(int id) => ShipIds.Add(id);
}
