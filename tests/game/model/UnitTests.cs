namespace Orvane.Tests;

public sealed class UnitTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    /// <summary>The stats of キナコ and イワシ, worked out by hand.</summary>
    [Theory]
    [InlineData(1, 1, 545, 660, 68, StatusGrade.F, StatusGrade.G, StatusGrade.G)]
    [InlineData(1, 35, 2962, 3587, 370, StatusGrade.D, StatusGrade.Cminus, StatusGrade.E)]
    [InlineData(1, 70, 5450, 6600, 680, StatusGrade.Cminus, StatusGrade.Cplus, StatusGrade.D)]
    [InlineData(1, 99, 5450, 6600, 680, StatusGrade.Cminus, StatusGrade.Cplus, StatusGrade.D)]
    [InlineData(2, 31, 1994, 2508, 274, StatusGrade.E, StatusGrade.D, StatusGrade.F)]
    public void A_unit_grows_with_its_level(
        int id, int level, int life, int strike, int combat, StatusGrade lifeGrade, StatusGrade strikeGrade, StatusGrade combatGrade)
    {
        var party = new Party(id, level);
        Assert.Equal((life, strike, combat), (party.Status.life, party.Status.strikeAttack, party.Status.combatAttack));
        Assert.Equal((lifeGrade, strikeGrade, combatGrade), (party.Grade.Life, party.Grade.StrikeAttack, party.Grade.CombatAttack));
    }

    [Fact]
    public void Magicians_have_magic_power_and_other_units_have_none()
    {
        foreach (var party in Asset.LoadAll<PartyForm>().Select(family => new Party(family.id)))
            Assert.Equal(party.SpecForm.type == UnitType.Magician, party.Status.magicPower > 0);
    }

    [Fact]
    public void Every_unit_has_a_status_and_grades_at_every_cap()
    {
        foreach (var family in Asset.LoadAll<PartyForm>())
        {
            var party = new Party(family.id);
            for (; !party.IsMaxGradeUp; party.gradeUpCount++)
            {
                party.SetLevel(party.CurrentMaxLevel, resetExperience: true);
                Assert.InRange(party.Status.life, 1, 100_000);
                Assert.InRange(party.Grade.CombatAttackInterval, StatusGrade.G, StatusGrade.Splus);
                party.CalculateStatus(withAbilities: true);
            }
        }
    }

    [Theory]
    [InlineData(3.5f, StatusGrade.G)]
    [InlineData(2.75f, StatusGrade.F)]
    [InlineData(1.01f, StatusGrade.Bplus)]
    [InlineData(1, StatusGrade.Aminus)]
    [InlineData(0.5f, StatusGrade.Splus)]
    public void A_shorter_attack_interval_has_a_better_grade(float seconds, StatusGrade grade)
    {
        var party = new Party(1);
        party.Status.combatAttackInterval = seconds;
        Assert.Equal(grade, party.Grade.CombatAttackInterval);
    }

    [Fact]
    public void Magic_level_rises_every_five_levels_and_a_helper_has_double_the_cooldown()
    {
        Assert.Equal([1, 1, 2, 3], new[] { 1, 4, 5, 14 }.Select(level => new Party(13, level).MagicLevel));
        var party = new Party(13);
        var interval = party.Status.spawnInterval;
        party.SetHelp(true);
        Assert.Equal(interval * 2, party.CalculateStatus(withAbilities: false).spawnInterval);
    }

    [Fact]
    public void Experience_raises_levels_up_to_the_cap()
    {
        GameData.Instance.Player.GameStatus = GameStatus.PLAY;
        var powerUps = TestMissions.AddLimited(MissionGroup.DailyNormalPartyDefaultMaxLevel);

        // A level takes 30 + 20 L + 3 L².
        var party = new Party(2, 5) { Experience = 205 + 258 + 317 + 11 };
        Assert.Equal((8, 11, 5, 0), (party.Level, party.Experience, party.PreviousLevel, party.PreviousExperience));
        Assert.Equal(0, powerUps.Value);
        party.Experience = 100_000;
        Assert.Equal((10, 0, true), (party.Level, party.Experience, party.IsMaxLevel));
        Assert.Equal(1, powerUps.Value);
        party.Experience = 5;
        Assert.Equal(1, powerUps.Value);
    }

    [Fact]
    public void The_level_up_cost_equals_the_missing_experience()
    {
        var party = new Party(1, 1) { Experience = 13 };
        Assert.Equal(53 - 13, party.CalculateNormalCoinForLevelingUp(2));
        Assert.Equal(40 + 82 + 117, party.CalculateNormalCoinForLevelingUp(4));
        GameData.Instance.timeCampaigns = [Campaign(TimeCampaignType.PowerUpCoinHalf)];
        Assert.Equal((40 + 82 + 117) / 2, party.CalculateNormalCoinForLevelingUp(4));
        party.SetLevel(20, resetExperience: true);
        Assert.Equal(0, party.CalculateNormalCoinForLevelingUp(30));
    }

    [Fact]
    public void Selling_pays_the_levels_and_each_copy()
    {
        var party = new Party(1, 4) { gradeUpCount = 2 };

        // A fifth of 53, 82 and 117, each rounded down.
        Assert.Equal(10 + 16 + 23 + 3 * 150, party.SellNormalCoinPrice);
        Assert.Equal(9, party.SellMedalPrice);
    }

    [Fact]
    public void Selling_a_unit_pays_only_up_to_the_coin_cap()
    {
        var data = GameData.Instance;
        data.Parties.Add(Asset.Load<PartyForm>(1)!);
        var sold = data.Parties.Add(Asset.Load<PartyForm>(2)!);
        data.Player.AddNormalCoin(9_999_990);
        sold.Sell();
        Assert.Equal((9_999_999, 1, false), (data.Player.NormalCoin, data.Player.Medal, sold.hasParty));
        Assert.False(data.Parties.Contains(2));
    }

    [Fact]
    public void The_leader_the_locked_and_those_in_decks_are_not_for_sale()
    {
        var parties = GameData.Instance.Parties;
        var units = new[] { 1, 2, 3, 4 }.Select(id => parties.Add(Asset.Load<PartyForm>(id)!)).ToArray();
        units[1].isProrected = true;
        Assert.True(units[2].canBeSold());
        parties.Deck.Update(5, [null, null, null, null, units[2]]);
        Assert.Equal([false, false, false, true], units.Select(unit => unit.canBeSold()));
    }

    [Fact]
    public void Duplicates_are_merged_up_to_the_maximum_grade_and_then_become_coins()
    {
        var data = GameData.Instance;
        data.Player.GameStatus = GameStatus.PLAY;
        var form = Asset.Load<PartyForm>(2)!;
        var party = data.Parties.Add(form);
        Assert.Same(party, data.Parties.Leader);
        for (var i = 0; i < 10; i++)
            Assert.Same(party, data.Parties.Add(form));
        Assert.Equal((10, 60, 0), (party.gradeUpCount, party.CurrentMaxLevel, data.Player.NormalCoin));

        data.Parties.Add(form);
        Assert.Equal((10, 50), (party.gradeUpCount, data.Player.NormalCoin));
        Assert.Equal(12, data.PartyLog.GetCount(2));
        Assert.Equal(1, data.PartyLog.GetPartyCount());
    }

    [Fact]
    public void A_rare_duplicate_at_the_maximum_grade_becomes_a_limit_over_item()
    {
        var present = new Party(30).MaxGradeUpOverRarePresent;
        Assert.Equal((ResourceType.LimitOver, (int)LimitOver.Type.UltraRare, 1), (present.formType, present.formId, present.amount));
    }

    [Fact]
    public void Evolving_advances_the_stage_and_consumes_the_materials()
    {
        var party = new Party(1, 10);
        var (sun, whisker) = (Asset.Load<EvolutiveItemForm>(4)!, Asset.Load<EvolutiveItemForm>(6)!);
        var items = GameData.Instance.EvolutiveItems;
        items.AddCount(sun, 6);
        items.AddCount(whisker, 2);
        var request = new Parties.EvolveRequest(party).CreateParameters();
        Assert.Equal((1, 1500), (request["party_id"], request["cost"]));
        Assert.True(party.CanEvolve);
        items.Remove(party.SpecForm);
        party.Evolve();
        Assert.Equal((1, 0, 1001), (items.GetCount(sun), items.GetCount(whisker), party.SpecForm.id));
        Assert.False(party.CanEvolve);
        Assert.False(new Party(2).CanEvolve);
    }

    [Fact]
    public void Evolving_refreshes_the_cached_abilities()
    {
        using var test = TestGame.With(TestContent.Of(
            ("records/PartyForm.1.json", """{ "id": 1, "_parties": [1, 2] }"""),
            ("records/PartySpecForm.1.json", """{ "id": 1, "_abilities": [1] }"""),
            ("records/PartySpecForm.2.json", """{ "id": 2, "_abilities": [1, 2] }"""),
            ("records/AbilityForm.1.json", """{ "id": 1 }"""),
            ("records/AbilityForm.2.json", """{ "id": 2 }""")));
        var party = new Party(1);
        Assert.Single(party.AllAbilities);
        party.Evolve();
        Assert.Equal([1, 2], party.AllAbilities.Select(ability => ability.id));
    }

    [Fact]
    public void A_unit_round_trips_through_its_32_byte_format()
    {
        var party = new Party(7, 12) { gradeUpCount = 3, evolvedCount = 1 };
        var data = Party.Serialize(party);
        Assert.Equal([0, 0, 0, 7, 0, 0, 0, 12, 0, 0, 0, 3, 0, 0, 0, 1], data[..16]);
        Assert.Equal(32, data.Length);
        var copy = Party.Deserialize(data)!;
        Assert.Equal((7, 12, 3, 1), (copy.Id, copy.Level, copy.gradeUpCount, copy.evolvedCount));
        Assert.Null(Party.Deserialize(Party.Serialize(null)));
    }

    /// <summary>The received family, level, grade-ups and stage, followed by the clamped values.</summary>
    [Theory]
    [InlineData(7, 9999, 99, 5, 80, 10, 1)]
    [InlineData(2, -3, -1, 1, 1, 0, 0)]
    public void A_deserialized_unit_is_clamped_to_valid_values(
        int id, int level, int gradeUps, int stage, int levelNow, int gradeUpsNow, int stageNow)
    {
        var copy = Party.Deserialize(Party.Serialize(new Party(id, level) { gradeUpCount = gradeUps, evolvedCount = stage }))!;
        Assert.Equal((levelNow, gradeUpsNow, stageNow), (copy.Level, copy.gradeUpCount, copy.evolvedCount));
        Assert.Null(Party.Deserialize(Party.Serialize(new Party(4711, 1))));
    }

    [Fact]
    public void A_bond_bonus_needs_enough_distinct_families_in_the_deck()
    {
        Party?[] deck = [new Party(14), null, new Party(15), new Party(14) { evolvedCount = 1 }, new Party(8)];
        var bond = Assert.Single(BondBonusForm.CalculateDeck(deck));
        Assert.Equal((1, 2), (bond.id, bond.ComputeIncludeCount(deck)));
        Assert.Empty(BondBonusForm.CalculateDeck([new Party(14), new Party(14) { evolvedCount = 1 }, new Party(8)]));
    }

    [Fact]
    public void A_bond_bonus_affects_the_status_until_it_is_cleared()
    {
        Party[] deck = [new Party(24), new Party(16)];
        var life = deck[0].Status.life;
        deck[0].AddBondBonuses(BondBonusForm.CalculateDeck(deck));
        Assert.Equal((int)MathF.Ceiling(life * 1.1f), deck[0].CalculateStatus(withAbilities: true).life);
        deck[0].ClearBondBonuses();
        Assert.Equal(life, deck[0].CalculateStatus(withAbilities: true).life);
    }

    [Fact]
    public void The_servers_list_fills_units_and_catalogue()
    {
        var data = GameData.Instance;
        data.Parties.Set([Unit(3, owned: false, stage: 1), Unit(2, owned: true), Unit(4711, owned: true), Unit(5, owned: true, stage: 7)]);
        Assert.Equal([2, 5], data.Parties.Belongings.Select(party => party.Id));
        Assert.Equal(2, data.Parties.Leader!.Id);
        Assert.Equal((4, 4, 0), (data.PartyLog.GetCount(3), data.PartyLog.GetCount(1003), data.PartyLog.GetCount(4711)));
        // A stage without a record, and a cat that was sold after its evolution and obtained again.
        Assert.Equal(0, data.Parties.Find(5)!.evolvedCount);
        data.Parties.Set([Unit(7, owned: true, highest: 1)]);
        Assert.Equal((0, 4), (data.Parties.Find(7)!.evolvedCount, data.PartyLog.GetCount(1007)));

        static Party Unit(int id, bool owned, int stage = 0, int highest = 0) => new(new Dictionary<string, object?>
        {
            ["party_id"] = id,
            ["experience"] = 3,
            ["level"] = 6,
            ["grade_up_count"] = 0,
            ["evolved_count"] = stage,
            ["highest_evolved_count"] = highest,
            ["is_prorected"] = false,
            ["party_log"] = 4,
            ["has_party"] = owned,
            ["gottime"] = "2026-04-01T00:00:00Z",
        });
    }

    internal static TimeCampaign Campaign(TimeCampaignType type) =>
        new(new Dictionary<string, object?> { ["id"] = 1, ["type_id"] = (int)type, ["began_at"] = 0, ["ended_at"] = 0 });

    public void Dispose() => _game.Dispose();
}
