/*
 * Plays real battles on Arena to see when an enemy's action starts, whom it hits and when it ends.
 * The two theories define the form under test as record 900, the container that Special names, and
 * then add the enemy. They read the result from Watch and from the pattern's ExecutedCount. The
 * last test compares the positions of a parent enemy and its child instead.
 */
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>Runs the kinds of enemy actions and conditions that the content does not use.</summary>
public sealed class ActionsInBattleTests
{
    /// <summary>
    /// The container equals Arena.Id, so the pattern runs whatever ActionPatternForm a test defines
    /// under 900.
    /// </summary>
    private const string Special =
        "'_specialActionPatterns': [{'container': 900, 'minValue': 100, 'maxValue': 100, 'interval': 4, 'motionName': 'attack'}]";

    private const string Volley = "'kind': 'RandomAttack', '_targetType': 'Foes', '_property': 'Combat'";

    /// <summary>One cat stands next to the enemy and one far from it.</summary>
    [Theory]
    [InlineData("'kind': 'CircularRangeNormalAttack', '_circularRadius': 5, '_targetCount': 5, '_isExceptDefenseLine': true", 1, 1)]
    [InlineData("'kind': 'CircularRangeNormalAttack', '_circularRadius': 1, '_circularOffset': [3, -2], '_targetCount': 5", 0, 1)]
    [InlineData("'kind': 'RandomAttack', '_property': 'Combat', '_targetCount': 3, '_hitEffectPrefabs': ['HealEffect']", 3, 0)]
    [InlineData(Volley + ", '_targetCount': 5, '_onlyOnceAttacking': true", 1, 1)]
    [InlineData("'kind': 'Motion', '_motion': 'attack'", 0, 0)]
    [InlineData("'kind': 'Motion', '_motion': 'attack', '_continuously': 901", 1, 1)]
    public void An_action_hits_its_targets_and_ends(string action, int nearHits, int farHits)
    {
        using var arena = new Arena(enemy: Special);
        Arena.Define<ActionPatternForm>(Arena.Id, action);
        // The last row reaches 901 through _continuously. The row before it shows that the motion
        // alone hits nobody, so the hits of the last row come from this volley.
        Arena.Define<ActionPatternForm>(901, Volley + ", '_targetCount': 2, '_onlyOnceAttacking': true");
        // The enemy will stand at (0, 2), so the offset (3, -2) centres the small circle on (3,
        // 0), where the far cat is. The cats come first because AddCat runs the battle until they
        // land, and an enemy already present could act in that time.
        var (near, far) = (arena.AddCat(y: 1), arena.AddCat(x: 3));
        var pattern = arena.AddEnemy().ValidActionPatterns[0];
        var losses = arena.Watch(4, near, far);
        Assert.Equal((nearHits, farHits), (losses[0].Count, losses[1].Count));
        Assert.All(losses.SelectMany(hits => hits), damage => Duel.AssertAbout(100, damage));
        Assert.Equal((1, false), (pattern.ExecutedCount, pattern.IsExecuting));
    }

    [Theory]
    [InlineData("'kind': 'DurationInterval'", "wait")]
    [InlineData("'kind': 'Dying', '_isDying': true", "wound")]
    [InlineData("'kind': 'EnemyExistance', '_bossRank': 'Junior', '_minCount': 2", "add enemy")]
    [InlineData("'kind': 'PartyExistance', '_isAll': true, '_minCount': 3", "add cat")]
    [InlineData("'kind': 'NearestParty', '_distance': 2", "add cat")]
    [InlineData("'kind': 'PartyExistanceInAttackTriggerRange', '_isExistance': true", "add cat")]
    [InlineData("'kind': 'EnemyPosition', '_minPosition': [1, -10], '_maxPosition': [5, 10]", "move")]
    [InlineData("'kind': 'HazardWallExistance'", "add wall")]
    public void An_action_waits_for_its_condition(string condition, string change)
    {
        using var arena = new Arena(enemy: Special);
        Arena.Define<ActionConditionForm>(Arena.Id, condition);
        // Condition and action can share id 900 because Define puts the form's type into the
        // record's path.
        Arena.Define<ActionPatternForm>(Arena.Id, "'kind': 'Motion', '_motion': 'attack', '_andActionConditions': [900]");
        var enemy = arena.AddEnemy();
        // The zero after two seconds proves that the condition holds the action back. The "wait"
        // row then reaches 4.5 seconds in all.
        arena.Run(2);
        Assert.Equal(0, enemy.ValidActionPatterns[0].ExecutedCount);

        switch (change)
        {
            case "wait":
                arena.Run(2);
                break;
            case "wound":
                // Leaves 50,000 of the enemy's 300,000 life.
                enemy.IncreaseLife(-250_000);
                break;
            case "add enemy":
                arena.AddEnemy(x: 3);
                break;
            case "add cat":
                arena.AddCat(y: 1);
                break;
            case "move":
                // Brings x from 0 to 2, inside the condition's range of 1 to 5.
                enemy.MovePosition(2, 2);
                break;
            case "add wall":
                var wall = Arena.Define<ShotLauncherForm>(
                    Arena.Id, "'kind': 'PureLauncher', 'shotPrefab': 'shots/Ice', 'hazardWall': true");
                enemy.UnitNetplayController.LaunchShots([wall], 1, BoostProperties.Combat);
                break;
        }
        arena.Run(0.5);
        Assert.Equal(1, enemy.ValidActionPatterns[0].ExecutedCount);
    }

    [Fact]
    public void A_child_enemy_appears_with_its_parent_and_follows_it()
    {
        using var arena = new Arena(enemy: "'combatVelocity': 1, '_childEnemies': [901]");
        // The child's own speed is a tenth of its parent's, so the offset would drift if it walked
        // by itself.
        Arena.DefineEnemy(901, "'combatVelocity': 0.1, 'childPosition': [1.5, 0.5]");
        ((IBattle)Arena.Battle).CreateEnemy(Asset.Load<EnemySpecForm>(Arena.Id)!, level: 1, lane: 4);
        arena.Run(4);
        // The parent is expected first. In the other order the offset would have the opposite
        // sign.
        var enemies = Arena.Battle.UnitManager.FindEnemies();
        var offset = enemies[1].Body.Position - enemies[0].Body.Position;
        Assert.InRange(enemies[0].Body.Position.Y, 0, 2);
        Assert.Equal(1.5f, offset.X, 0.05f);
        Assert.Equal(0.5f, offset.Y, 0.05f);
    }
}
