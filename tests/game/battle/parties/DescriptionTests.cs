using Orvane.Battles;
using Orvane.Battles.Shots;
using static Orvane.Tests.Duel;

namespace Orvane.Tests;

/// <summary>Checks in a real battle that skills, abilities, bonds, magic and treasures do what their descriptions say.</summary>
public sealed class DescriptionTests
{
    private const string Attacking = "'_normalActionPatterns': [{'container': 1}]";

    /// <summary>The arena's cat strikes for 300, and in seven seconds hits four times for 400 and takes hits of 150.</summary>
    [Theory]
    [InlineData("'_skill': 6", Measure.Strike, 600)]
    [InlineData("'_skill': 7", Measure.Strike, 750)]
    [InlineData("'_skill': 7", Measure.HitCount, 4 + 5)]
    [InlineData("'_skill': 10", Measure.Strike, 450)]
    [InlineData("'_skill': 17", Measure.FirstHitTaken, 75)]
    [InlineData("'_skill': 22", Measure.Strike, 600)]
    [InlineData("'_skill': 23, '_abilities': [11]", Measure.FirstHeal, 120)]
    [InlineData("'_skill': 25, '_abilities': [66]", Measure.Strike, 605)]
    [InlineData("'_skill': 28", Measure.Strike, 900)]
    [InlineData("'_skill': 31", Measure.HitCount, 4 + 4)]
    [InlineData("'_skill': 32, '_abilities': [15]", Measure.Strike, 540)]
    [InlineData("'_skill': 33", Measure.SpeedAfterStrike, 25)]
    [InlineData("'_skill': 34", Measure.Strike, 900)]
    [InlineData("'_skill': 36", Measure.HitCount, 5)]
    [InlineData("'_abilities': [3]", Measure.FirstHit, 600, "'sizeType': 'Large'")]
    [InlineData("'_abilities': [5]", Measure.FirstHeal, 40)]
    [InlineData("'_abilities': [6]", Measure.FirstHeal, 30)]
    [InlineData("'_abilities': [9, 64]", Measure.FirstHitTaken, 117)]
    [InlineData("'_abilities': [11]", Measure.FirstHeal, 40)]
    [InlineData("'_abilities': [13]", Measure.FirstHit, 480, "'bossRank': 'Boss'")]
    [InlineData("'_abilities': [17]", Measure.HitCount, 4 + 4)]
    [InlineData("'_abilities': [18], 'combatAttackInterval': 1.9", Measure.HitCount, 4 + 6)]
    [InlineData("'_abilities': [19, 69]", Measure.FirstHitTaken, 84, Attacking + ", 'elementType': 'Fire'")]
    public void A_skill_or_ability_changes_how_a_cat_fights(string cat, Measure measure, float expected, string enemy = Attacking)
    {
        using var arena = new Arena(cat, enemy);
        var foe = arena.AddEnemy();
        AssertAbout(expected, Play(arena, Arena.Launch(useSkill: true), foe, measure));
    }

    /// <summary>The cat flies through a friend with 500 life and 300 attack, and lands at an enemy.</summary>
    [Theory]
    [InlineData(1, 500, 420, false)]
    [InlineData(2, 750, 300, false)]
    [InlineData(3, 740, 300, false)]
    [InlineData(9, 700, 300, false)]
    [InlineData(13, 500, 300, true)]
    [InlineData(15, 500, 300, true)]
    [InlineData(27, 500, 375, false)]
    [InlineData(29, 750, 300, false)]
    [InlineData(30, 500, 300, true)]
    [InlineData(39, 500, 300, true)]
    public void A_skill_helps_a_friend_or_stops_an_enemy_for_a_while(int skill, int life, int attack, bool stops)
    {
        using var arena = new Arena(cat: $"'_skill': {skill}");
        var (friend, enemy) = (arena.AddCat(), arena.AddEnemy(y: 3));
        friend.IncreaseLife(-500);
        arena.StrikeAndLand(Arena.Launch(useSkill: true));
        Assert.Equal(stops, enemy.StateManager.FreezingTime > 0.2f);
        arena.Run(10);
        Assert.Equal((life, attack, false), (friend.Life, friend.Status.combatAttack, enemy.StateManager.IsFreezing));
        arena.Run(2.1);
        Assert.Equal(300, friend.Status.combatAttack);
    }

    [Theory]
    [InlineData(24, 1500, 300)]
    [InlineData(35, 2000, 300)]
    [InlineData(38, 1000, 420)]
    public void A_skill_strengthens_its_user(int skill, int life, int attack)
    {
        using var arena = new Arena(cat: $"'_skill': {skill}");
        arena.AddEnemy();
        var cat = Arena.Launch(useSkill: true);
        arena.StrikeAndLand(cat);
        arena.Run(0.1);
        Assert.Equal((life, attack), (cat.TotalLife, cat.Status.combatAttack));
    }

    [Fact]
    public void A_vaccination_cures_and_heals_a_friend()
    {
        using var arena = new Arena(cat: "'_skill': 26");
        var friend = arena.AddCat();
        arena.AddEnemy(y: 3);
        friend.IncreaseLife(-500);
        Array.ForEach([201, 202], id => Arena.Apply(friend, Asset.Load<StatusEffectForm>(id)!, 0.001f));
        arena.StrikeAndLand(Arena.Launch(useSkill: true));
        Assert.Equal((true, 0), (friend.Life > 780, ((IUnit)friend).StatusEffects.Count()));
    }

    [Fact]
    public void A_drum_roll_lets_a_friend_attack_faster()
    {
        using var arena = new Arena(cat: "'_skill': 21");
        var friend = arena.AddCat();
        arena.AddEnemy(y: 3);
        arena.StrikeAndLand(Arena.Launch(useSkill: true));
        Assert.Equal(2 / 1.4f, friend.Status.combatAttackInterval, 2);
    }

    [Fact]
    public void Two_siblings_follow_a_cat_that_calls_them()
    {
        using var arena = new Arena(cat: "'_skill': 12");
        arena.AddEnemy();
        arena.StrikeAndLand(Arena.Launch(useSkill: true));
        arena.Run(3);
        Assert.Equal(3, Arena.Battle.UnitManager.FindParties().Count(cat => !cat.IsDefenseLine));
    }

    /// <summary>The enemy uses the action once on a magician.</summary>
    [Theory]
    [InlineData(7, 202)]
    [InlineData(8, 16)]
    [InlineData(8, 17)]
    [InlineData(12, 205)]
    [InlineData(14, 202)]
    [InlineData(14, 206)]
    public void An_ability_protects_from_an_action(int ability, int action)
    {
        Assert.True(IsAffected(""));
        Assert.False(IsAffected($"{ability}"));

        bool IsAffected(string abilities)
        {
            using var arena = new Arena(
                cat: $"'type': 'Magician', 'magicCount': 1, '_abilities': [{abilities}]",
                enemy: $"'_specialActionPatterns': [{{'container': {action}, 'minValue': 2, 'interval': 60, 'motionName': 'attack'}}]");
            var cat = arena.AddCat(y: 1);
            var place = cat.Body.Position;
            arena.AddEnemy();
            arena.Run(3.9);
            var isPoisoned = action == 205 && cat.Life < cat.TotalLife;
            return isPoisoned || cat.StateManager.IsFreezing || (cat.Body.Position - place).Length() > 0.3f
                || cat.Status.HasBitOptions(UnitStatus.BitOptions.Silence);
        }
    }

    [Theory]
    [InlineData(1, 5000, 1, 300)]
    [InlineData(4, 750, 250, 300)]
    [InlineData(4, 751, 249, 450)]
    public void An_ability_answers_a_heavy_wound(int ability, int damage, int life, int attack)
    {
        using var arena = new Arena(cat: $"'_abilities': [{ability}]");
        var cat = arena.AddCat();
        cat.IncreaseLife(-damage);
        arena.Run(0.1);
        Assert.Equal((life, attack), (cat.Life, cat.Status.combatAttack));
    }

    /// <summary>The enemy stands two units above the magician, in the way of one or two shots of a spread.</summary>
    [Theory]
    [InlineData(13, 260)]
    [InlineData(14, 330)]
    [InlineData(19, 3 * 150)]
    [InlineData(30, 2 * 520)]
    [InlineData(39, 2 * 760)]
    [InlineData(40, 270)]
    public void A_magic_reaches_the_enemy(int magic, float damage)
    {
        using var arena = new Arena(cat: $"'_magic': {magic}, 'magicCount': 1");
        var magician = arena.AddCat();
        var enemy = arena.AddEnemy();
        arena.Run(0.1);
        magician.ShootMagic(magician);
        arena.Run(5);
        AssertAbout(damage, enemy.DamageCount);
    }

    [Theory]
    [InlineData(26, 800, 300)]
    [InlineData(29, 500, 450)]
    public void A_magic_helps_every_cat(int magic, int life, int attack)
    {
        using var arena = new Arena(cat: $"'_magic': {magic}, 'magicCount': 1");
        PartyUnit[] cats = [arena.AddCat(), arena.AddCat(x: 3, y: 4)];
        Array.ForEach(cats, cat => cat.IncreaseLife(-500));
        Arena.Launch();
        arena.Run(0.3);
        Assert.All(cats, cat => Assert.Equal((life, attack), (cat.Life, cat.Status.combatAttack)));
        arena.Run(12);
        Assert.All(cats, cat => Assert.Equal(300, cat.Status.combatAttack));
    }

    [Theory]
    [InlineData(14, 80)]
    [InlineData(30, 100)]
    [InlineData(39, 100)]
    [InlineData(40, 80)]
    public void A_skill_that_raises_the_magic_level_strengthens_the_magic_at_the_highest_level(int id, int level)
    {
        using var arena = new Arena(prepare: data =>
        {
            BattleGame.SetDeck(data, id);
            var party = data.Parties.Deck.Current[0]!;
            party.gradeUpCount = 10;
            party.SetLevel(level, resetExperience: true);
        });
        arena.AddEnemy();
        var cat = Arena.Launch(useSkill: true);
        arena.StrikeAndLand(cat);
        var (magic, raised) = (cat.Form!.Magic!, cat.Status.magicLevel);
        Assert.True(raised > cat.Party.MagicLevel);
        Assert.True(magic.GetValue(raised) > magic.GetValue(raised - 1));
    }

    [Theory]
    [InlineData(23, 3)]
    [InlineData(101, 4)]
    [InlineData(106, 5)]
    public void Every_shot_of_an_enemys_volley_can_be_seen(int enemy, int count)
    {
        using var arena = new Arena();
        arena.AddEnemy(y: 4, id: enemy);
        arena.Test.RunUntil(() => Shot.Shots.Count > 0);
        arena.Run(0.5);
        var places = Shot.Shots.Values.Select(shot => shot.Body.Position).ToArray();
        Assert.Equal(count, places.Length);
        Assert.All(places, place => Assert.Single(places, other => (other - place).Length() < 0.4f));
    }

    [Fact]
    public void A_bond_shortens_the_wait_of_its_members_only()
    {
        using var arena = new Arena(prepare: data => BattleGame.SetDeck(data, 1, 30, 5));
        Assert.Equal([5, 14, 5.5f], Enumerable.Range(0, 3).Select(slot => Arena.Battle.GetCharacter(slot)!.Status.spawnInterval));
    }

    /// <summary>Each ship also strengthens one element, here that of the arena's cat.</summary>
    [Theory]
    [InlineData(2, "Plant", 2200)]
    [InlineData(3, "Fire", 3800)]
    [InlineData(4, "Water", 5200)]
    [InlineData(5, "Dark", 9000)]
    [InlineData(6, "Light", 10300)]
    public void A_ships_bomb_deals_the_damage_that_the_laboratory_shows(int ship, string element, int damage)
    {
        using var arena = new Arena(cat: $"'elementType': '{element}'", prepare: data => data.Ships.Switch(data.Ships.Add(ship)));
        Assert.Equal(345, arena.AddCat(x: 3).Status.combatAttack);
        var enemy = arena.AddEnemy();
        Arena.Battle.Energy.SetInitialBombRate(1);
        Arena.Battle.Energy.OnPressBombButton();
        AssertAbout(damage, Assert.Single(arena.Watch(5, enemy)[0]));
    }

    /// <summary>All three treasures are gold. The first ship has no upgrades.</summary>
    [Theory]
    [InlineData(1, "life", 5000)]
    [InlineData(1, "moneySpeed", 31)]
    [InlineData(2, "initialMoney", 310)]
    [InlineData(2, "bombAttack", 1875)]
    [InlineData(3, "moneyCapacity", 720)]
    [InlineData(3, "partyExpRate", 1.2f)]
    [InlineData(4, "bombRange", 0.605f)]
    [InlineData(4, "bombSpeed", 42.5f)]
    [InlineData(5, "playerExpRate", 1.2f)]
    public void A_treasure_power_improves_the_ship(int power, string name, float expected)
    {
        using var arena = new Arena(prepare: data =>
        {
            var owned = data.TreasurePowers.Add(power);
            foreach (var treasure in owned.Form!.Treasures)
                owned.AddTreasure(new Treasure(treasure!.id, TreasureRarityType.Gold));
        });
        var value = typeof(DefenseLineStatus).GetField(name)!.GetValue(Arena.Battle.Energy.Status);
        Assert.Equal(expected, Convert.ToSingle(value), expected / 500);
    }
}
