using Orvane.ShipPowerUps;
using Orvane.ShipSelects;

namespace Orvane.Tests;

public sealed class LabTests
{
    [Fact]
    public void The_ships_of_all_completed_worlds_are_granted_together()
    {
        using var test = StartAt.Home("middle");
        GameData.Instance.Ships.Remove(2);
        var isDone = false;
        LabTopController.CheckMissingShip(() => isDone = true);
        Assert.False(isDone);
        test.RunUntil(() => isDone);

        // World 3 is reached but not complete, so its ship 4 is not granted.
        Assert.Equal([1, 2, 3], GameData.Instance.Ships.SortedById().Select(ship => ship.Id));
        Assert.Equal([1, 2, 3], test.Server.Players[0].Ships.Select(ship => ship.ShipId));
    }

    [Fact]
    public void Parts_are_listed_by_grade_and_then_by_equipment_type()
    {
        using var test = StartAt.Home("middle");
        var parts = GameData.Instance.CustomizeItems;
        parts.Clear();
        foreach (var id in (int[])[18, 56, 58])
            parts.Add(Asset.Load<CustomizeItemForm>(id)!, 1);
        PopupController.Create<CustomizeItemPopupController>();
        test.RunUntil(() => test.Shows("すべて"));

        Assert.Equal(
            ["Belonging58", "Belonging18", "Belonging56"],
            test.Game.Scene.Root.AllInChildren<BelongingIcon>().Select(icon => icon.Object.Name));
    }

    [Fact]
    public void A_festival_slate_is_listed_first_and_only_while_the_festival_runs()
    {
        using var test = StartAt.Home("middle");
        var slates = GameData.Instance.Slates;
        slates.Add(9);
        Assert.Equal(9, slates.FindListed()[0].Id);
        test.SkipTo(new DateTime(2026, 4, 25, 9, 0, 0, DateTimeKind.Local));
        Assert.Equal([1, 2, 3, 6, 7, 8], slates.FindListed().Select(slate => slate.Id));
    }

    [Fact]
    public void Ship_icons_fill_pages_and_mark_the_current_ship()
    {
        using var test = StartAt.Home("late");
        var ships = GameData.Instance.Ships;
        Ship? pressed = null;
        var pages = ShipPage.Create(
            [.. ships.SortedById().Take(ShipPage.MaxIconCount), .. Enumerable.Repeat(new Ship(1), ShipPage.MaxIconCount)],
            test.Hand.Find("Home"), new UIEvent<ShipIcon> { onPress = icon => pressed = icon.Ship });

        Assert.Equal(2, pages.Length);
        var icons = pages[0].Object.AllInChildren<ShipIcon>();
        Assert.Equal(ShipPage.MaxIconCount, icons.Count);
        Assert.Same(ships.Current, Assert.Single(icons, icon => icon.Selected).Ship);
        icons[1].Object.Get<Button>()!.Press.Invoke();
        Assert.Same(icons[1].Ship, pressed);
    }

    [Fact]
    public void An_equipment_icon_shows_the_new_level_after_a_refresh()
    {
        using var test = StartAt.Home("middle");
        var ship = new Ship(1);
        var icon = ShipEquipmentIcon.Create(ship, ship.Form!.GetEquipment(ShipEquipmentType.Life), test.Hand.Find("Home"));
        ship.Levelup(ShipEquipmentType.Life);
        icon.Refresh();
        Assert.Equal("Lv.2", icon.Object.InChildren<Text>()!.Content);
    }

    [Fact]
    public void A_ship_select_content_shows_the_ship_that_it_was_given()
    {
        using var test = StartAt.Home("middle");
        var content = test.Hand.Find("Home").Add<ShipSelectContent>();
        (content.ship, content.icon) = (new Ship(1).Form, content.Object.InChildren<Picture>());
        test.Run(0.1);
        Assert.Same(content.ship!.icon.Asset, content.icon!.Sprite);
        Assert.NotNull(content.icon.Sprite);
    }
}
