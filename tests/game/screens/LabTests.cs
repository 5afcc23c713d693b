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
}
