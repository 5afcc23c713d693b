namespace Orvane.Tests;

public sealed class GameTextTests
{
    [Fact]
    public void Every_kind_has_its_word()
    {
        using var test = TestGame.Empty();
        var text = GameText.Instance;
        Assert.Equal(Enum.GetValues<ResourceType>().Length, text.resourceNames.Length);
        Assert.Equal(Enum.GetValues<ResourceType>().Length, text.resourceCurrencies.Length);
        Assert.Equal(Enum.GetValues<ShipEquipmentType>().Length, text.shipEquipmentLabels.Length);
        Assert.Equal(Enum.GetValues<ShipEquipmentType>().Length, text.shipEquipmentDescriptions.Length);
        Assert.Equal(text.resourcePartyLevelBonusTypes[^1], text.GetPartyLevelBonusType(13));
        Assert.Equal("×0", text.GetRequiredCount(0));
    }
}
