/*
 * Checks the effects that improve the ship, whose state is a DefenseLineStatus. Test records are
 * built from JSON by CreateEffect and applied through Modify, without a running battle. Besides
 * single stats, the tests cover data held in collections: treasure rates and abilities per unit.
 */
namespace Orvane.Tests;

public sealed class ShipTests
{
    /// <summary>
    /// For life and money, a value below 1 is a share and a value from 1 up is an amount: 0.2 turns
    /// 1000 into 1200, but 1 gives 1001. Results are whole numbers, so 601 × 1.2 = 721.2 becomes
    /// 722. A heal threshold never drops to 0, as the row with value 0 ends at 1.
    /// </summary>
    [Theory]
    [InlineData("ExpandLife", 0.2f, "life", 1000, 1200)]
    [InlineData("ExpandLife", 300, "life", 1000, 1300)]
    [InlineData("ExpandLife", 1, "life", 1000, 1001)]
    [InlineData("ExpandMoneyCapacity", 0.2f, "moneyCapacity", 601, 722)]
    [InlineData("ExpandInitialMoney", 150, "initialMoney", 160, 310)]
    [InlineData("ExpandBombAttack", 0.25f, "bombAttack", 1500, 1875)]
    [InlineData("ExpandBombRange", 0.5f, "bombRange", 0.5f, 0.75f)]
    [InlineData("ExpandBombSpeed", -0.25f, "bombSpeed", 40, 30)]
    [InlineData("ExpandMoneySpeed", 0.5f, "moneySpeed", 2, 2.5f)]
    [InlineData("ExpandHeal", 0.5f, "maxThresholdHitForHeal", 45, 23)]
    [InlineData("ExpandHeal", 0, "maxThresholdHitForHeal", 45, 1)]
    [InlineData("ExpandLittleHeal", 0.5f, "maxThresholdHitForLittleHeal", 45, 23)]
    [InlineData("ExpandSpeedUp", 0.5f, "maxThresholdHitForSpeedUp", 45, 23)]
    [InlineData("ExpandSlatePiece", 2, "slatePieceRate", 0.25f, 0.5f)]
    [InlineData("ExpandPlayerExp", 0.5f, "playerExpRate", 1, 1.5f)]
    [InlineData("ExpandPartyExp", 0.5f, "partyExpRate", 1, 1.5f)]
    public void Each_ship_effect_modifies_its_stat(string kind, float value, string name, float before, float after)
    {
        using var test = TestGame.Empty();
        Assert.Equal(after, FakeBattle.Modify<DefenseLineStatus>(CreateEffect(kind), value, name, before));
    }

    [Fact]
    public void Treasure_rate_effects_do_not_modify_the_base_status()
    {
        using var test = TestGame.Empty();
        var ship = new DefenseLineStatus { treasureRates = DefenseLineStatus.CreateTreasureRates(Difficulty.Advanced) };
        // Two rounds are needed: if Modify wrote into rates shared with the ship, the second clone
        // would start from changed numbers.
        for (var i = 0; i < 2; i++)
        {
            var copy = (DefenseLineStatus)ship.Clone();
            CreateEffect("ExpandTreasure").Modify(copy, 2);
            Assert.Equal([0, 0.2f, 0.1f], copy.treasureRates[1]);
        }
    }

    [Fact]
    public void Ship_abilities_are_attached_only_to_matching_units()
    {
        // The null stands for an empty party slot, which the effects must skip.
        using var field = new FakeBattle { Parties = [new Party(1), null, new Party(2), new Party(7)] };
        var ship = new DefenseLineStatus();
        // Ability 56 is listed twice but must be attached once.
        CreateEffect("AbilityAttachParties", "\"_elementType\": \"Light\", \"_abilities\": [56, 57, 56]").Modify(ship, 1);
        CreateEffect("AbilityAttachParties", "\"_genderType\": \"Male\", \"_abilities\": [61]").Modify(ship, 1);
        // Bond bonus 1 consists of units 14, 15 and 7.
        CreateEffect("BondBonusAttachParties", "\"_bondBonus\": 1, \"_abilities\": [61, 62]").Modify(ship, 1);
        Assert.Equal(
            ["1: 56", "2: 61", "7: 61 62"],
            ship.partyAbilities.Select(pair => $"{pair.Key}: {string.Join(' ', pair.Value.Ids)}").Order());
    }

    private static StatusEffectForm CreateEffect(string kind, string fields = "\"duration\": 0") =>
        FakeBattle.Record<StatusEffectForm>($$"""{ "id": 999, "kind": "{{kind}}", {{fields}} }""");
}
