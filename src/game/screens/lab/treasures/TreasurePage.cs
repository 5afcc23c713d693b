/*
 * Fills a page with one panel per treasure of a power, skipping null entries, and gives the panels
 * the same press handlers.
 */
namespace Orvane.TreasureSelects;

/// <summary>The three treasures of one power.</summary>
public sealed class TreasurePage : Component
{
    private readonly Template _treasurePanel = null!;

    public void Set(TreasurePowerForm power, UIEvent<TreasurePanel> uiEvent) => ListHelper.Fill(
        Object, _treasurePanel, power.Treasures.OfType<TreasureForm>(),
        (TreasurePanel panel, TreasureForm treasure) => panel.Set(treasure, uiEvent), name: treasure => $"Treasure{treasure.id}");
}
