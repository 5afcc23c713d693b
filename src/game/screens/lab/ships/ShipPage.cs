/*
 * Splits a sequence of ships into rows, each with its own page object. AddShip does not check
 * MaxIconCount; only the splitting keeps to it.
 */
namespace Orvane.ShipSelects;

/// <summary>A row of ship icons, as one page of a list.</summary>
public sealed class ShipPage : Component
{
    public const int MaxIconCount = 5;

    public static ShipPage Create(GameObject parent) => GlobalAssets.Instantiate<ShipPage>("ShipPagePrefab", parent);

    /// <summary>
    /// Keeps the given order: 12 ships give pages of 5, 5 and 2, and no ships give an empty array.
    /// </summary>
    public static ShipPage[] Create(IEnumerable<Ship> ships, GameObject parent, UIEvent<ShipIcon>? uiEvent) =>
    [
        .. ships.Chunk(MaxIconCount).Select(chunk =>
        {
            var page = Create(parent);
            foreach (var ship in chunk)
                page.AddShip(ship, uiEvent);
            return page;
        }),
    ];

    public ShipIcon AddShip(Ship ship, UIEvent<ShipIcon>? uiEvent) => ShipIcon.Create(ship, Object, uiEvent);
}
