/*
 * Checks how an enemy's level decides its stats, abilities and action patterns. Level also selects
 * the difficulty, which opens or closes entries that have a minimum or maximum difficulty. The
 * stat test reads enemies from the game content, while the pattern test builds its own record, so
 * content edits can break the former.
 */
namespace Orvane.Tests;

public sealed class EnemyTests
{
    [Theory]
    [InlineData(1, 1, 825, 79, 18)]
    [InlineData(1, 20, 6065, 424, 25)]
    [InlineData(1, 21, 7609, 531, 26)]
    [InlineData(4, 14, 3945, 240, 22)]
    [InlineData(103, 33, 92052, 2690, 429)]
    [InlineData(104, 41, 417818, 3563, 538)]
    [InlineData(13, 100, 28050, 1898, 40)]
    public void Enemy_stats_scale_with_level_and_difficulty(int id, int level, int life, int attack, int money)
    {
        using var test = TestGame.Empty();
        var enemy = new Enemy(id, level);
        var status = enemy.SpecForm.CalculateStatus(enemy);
        Assert.Equal((life, attack, money), (status.life, status.combatAttack, status.money));
    }

    [Fact]
    public void Enemy_abilities_and_action_patterns_depend_on_difficulty()
    {
        // In this record a missing bound leaves that side open: ability 33 has no limits and is
        // present at all four levels. Level 20 still counts as Biginner, 21 as Intermediate and 41
        // as Advanced.
        using var field = new FakeBattle();
        var form = FakeBattle.Record<EnemySpecForm>("""
            {
              "id": 900, "_abilities": [31, 32, 33],
              "minAbilityDifficulties": ["Intermediate", "Biginner"], "maxAbilityDifficulties": ["Hell", "Intermediate"],
              "_normalActionPatterns": [
                { "container": 1, "maxDifficulty": "Biginner" },
                { "container": 2, "minDifficulty": "Intermediate", "maxDifficulty": "Advanced" }
              ],
              "_specialActionPatterns": [
                { "container": 201, "minDifficulty": "Advanced" },
                { "container": 202, "minValue": 10, "maxValue": 20, "maxDifficulty": "Intermediate" }
              ]
            }
            """);

        Assert.Equal("32 33 | 202 1", Describe(20));
        Assert.Equal("31 32 33 | 202 2", Describe(21));
        Assert.Equal("31 33 | 201 2", Describe(41));
        // No normal attack covers this difficulty, so the last one is used.
        Assert.Equal("31 33 | 201 2", Describe(81));

        string Describe(int level)
        {
            var enemy = new Enemy(form, level);
            // The order matters, because the special pattern comes before the normal one in the
            // expected text.
            var patterns = enemy.CalculateValidActionPatterns().Select(pattern => pattern.Form.id);
            return $"{string.Join(' ', enemy.Abilities.Select(ability => ability.id))} | {string.Join(' ', patterns)}";
        }
    }
}
