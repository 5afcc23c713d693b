namespace Orvane.Bench;

/// <summary>Improves the newest ship with a share of the coins. A power-up also makes it the ship in use.</summary>
internal sealed class ShipRoutine(Hand hand, Navigator navigator, Diary diary)
{
    private const double ShareOfCoins = 0.35;

    private static GameData Data => GameData.Instance;

    public void Improve()
    {
        diary.Begin("improving the ship");
        // The ship of a completed world may arrive only in the lab.
        navigator.OpenTab("LabTab");
        var ship = Data.Ships.SortedById()[^1];
        var reserve = Data.Player.NormalCoin * (1 - ShareOfCoins);
        if (Cheapest(ship, reserve) is null)
            return;
        hand.TurnTo(hand.Player.Input.Find($"Ship{ship.Id}"), "PrevShipBtn", "NextShipBtn");
        hand.Tap("ShipSelectBtn");
        while (Cheapest(ship, reserve) is { } equipment)
        {
            hand.Tap($"Ship{ship.Id}/{equipment}", "PowerUpBtn");
            hand.Back();
        }
        diary.Note($"  ship {ship.Id} at {string.Join(' ', ship.levels)}");
    }

    private static ShipEquipmentType? Cheapest(Ship ship, double reserve) => Enum.GetValues<ShipEquipmentType>()
        .Where(type => ship.CanPowerUp(type) && Data.Player.NormalCoin - ship.GetNextNormalCoin(type) >= reserve)
        .OrderBy(ship.GetNextNormalCoin).Cast<ShipEquipmentType?>().FirstOrDefault();
}
