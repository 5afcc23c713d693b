/*
 * Checks that the text tables are as long as the enums they belong to, so adding an enum value
 * without its texts fails here. Only lengths are compared, not the wording.
 */
namespace Orvane.Tests;

public sealed class GameTextTests
{
    [Fact]
    public void Text_tables_have_an_entry_for_every_enum_value()
    {
        using var test = TestGame.Empty();
        var text = GameText.Instance;
        Assert.Equal(Enum.GetValues<ResourceType>().Length, text.resourceNames.Length);
        Assert.Equal(Enum.GetValues<ResourceType>().Length, text.resourceCurrencies.Length);
        Assert.Equal(Enum.GetValues<ShipEquipmentType>().Length, text.shipEquipmentLabels.Length);
        Assert.Equal(Enum.GetValues<ShipEquipmentType>().Length, text.shipEquipmentDescriptions.Length);
        // Type 13 must get the table's last entry.
        Assert.Equal(text.resourcePartyLevelBonusTypes[^1], text.GetPartyLevelBonusType(13));
        Assert.Equal("×0", text.GetRequiredCount(0));
    }
}
