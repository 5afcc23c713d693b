using System.Numerics;
using System.Text.Json.Nodes;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>
/// A real battle with a cat and an enemy whose numbers are round and who do not walk. Tests add records of their own, so that kinds
/// which the content does not use run too.
/// </summary>
internal sealed class Arena : IDisposable
{
    /// <summary>The id of the arena's cat and enemy. Records of a test use ids from here on.</summary>
    public const int Id = 900;

    /// <summary>Has 1000 life, strikes for 300, and hits for 400 every 2 seconds, 100 of it by magic.</summary>
    private const string Cat = """
        {
          "_flipbookRef": "unit_001", "rarity": "Normal", "type": "Balance", "sizeType": "Small", "tribalName": "動物", "cost": 100,
          "minStatus": {"life": 1000, "strikeAttack": 400, "combatAttack": 300, "magicPower": 100},
          "maxStatus": {"life": 1000, "strikeAttack": 400, "combatAttack": 300, "magicPower": 100},
          "combatAttackInterval": 2, "attackTriggerRange": 1, "areaBlastRange": 0, "strikeMoveLength": 40, "strikeVelocity": 40,
          "spawnInterval": 5, "_skillChargeTurnCount": 4, "_levelupCosts": 1, "_rarityTypeTable": 1
        }
        """;

    /// <summary>Has 300,000 life and, given an attack, hits for 150 every 2 seconds.</summary>
    private const string Enemy = """
        {
          "_flipbookRef": "enemy_001", "sizeType": "Small", "tribalName": "自然",
          "minStatus": {"life": 400000, "combatAttack": 200}, "maxStatus": {"life": 400000, "combatAttack": 200},
          "combatAttackInterval": 2, "attackTriggerRange": 1.5, "areaBlastRange": 0,
          "strikeDamageRate": 1, "combatDamageRate": 1, "magicDamageRate": 1, "bombDamageRate": 1
        }
        """;

    private static readonly Vector2 LaunchPosition = new(0, -2);

    private readonly ScriptedBattle _battle;

    /// <param name="cat">Fields that replace those of the arena's cat.</param>
    /// <param name="enemy">Fields that replace those of the arena's enemy.</param>
    /// <param name="prepare">Adds records and changes the player's data before the battle starts.</param>
    public Arena(string cat = "", string enemy = "", Action<GameData>? prepare = null) => _battle = new ScriptedBattle(prepare: data =>
    {
        Define<PartyForm>(Id, $"'_parties': [{Id}]");
        Define<PartySpecForm>(Id, cat, Cat);
        DefineEnemy(Id, enemy);
        BattleGame.SetDeck(data, Id);
        prepare?.Invoke(data);
    });

    public static Battle Battle => ScriptedBattle.Battle;
    public TestGame Test => _battle.Test;

    /// <summary>Adds a record to the game's content.</summary>
    /// <param name="fields">JSON members, in which single quotes stand for double ones.</param>
    /// <param name="defaults">A JSON object with the other fields.</param>
    public static T Define<T>(int id, string fields, string defaults = "{}")
        where T : Form
    {
        var record = JsonNode.Parse(defaults)!;
        record["id"] = id;
        foreach (var (name, value) in JsonNode.Parse($"{{{fields.Replace('\'', '"')}}}")!.AsObject())
            record[name] = value?.DeepClone();
        Game.Current.Library.Add(TestContent.Of(($"records/{typeof(T).Name}.{id}.json", record.ToJsonString())));
        return Asset.Load<T>(id)!;
    }

    public static EnemySpecForm DefineEnemy(int id, string fields) => Define<EnemySpecForm>(id, fields, Enemy);

    public static void DefineTemplate(string name, string root) =>
        Game.Current.Library.Add(TestContent.Of(($"templates/{name}.xml", $"<Template>{root}</Template>")));

    public static void Apply(Unit unit, StatusEffectForm effect, float value = 1) =>
        unit.AddStatusEffects(null, [effect], value, StatusEffect.UseType.Ability, StatusEffectForm.CallOnMethod.Start);

    /// <summary>Launches a cat of the deck straight up at half strength.</summary>
    public static PartyUnit Launch(int slot = 0, bool useSkill = false) =>
        PartyUnit.Create(Battle.GetCharacter(slot)!.SpecForm, LaunchPosition, slot, Vector2.UnitY / 2, useSkill)!;

    public EnemyUnit AddEnemy(float x = 0, float y = 2, int id = Id) => _battle.Add(id, x, y, level: 1);

    /// <summary>Adds the arena's cat and waits until it has landed.</summary>
    public PartyUnit AddCat(float x = 0, float y = 0)
    {
        var cat = PartyUnit.Create(Asset.Load<PartyForm>(Id)!, 0, new Vector2(x, y), Vector2.Zero, useSkill: false, level: 1)!;
        Test.RunUntil(() => cat.State == UnitStateType.Combat);
        return cat;
    }

    /// <summary>Lets a flying cat strike once and land on the spot.</summary>
    /// <returns>Its speed after the strike.</returns>
    public float StrikeAndLand(PartyUnit cat)
    {
        Test.RunUntil(() => cat.TotalStrikeAttackedCount > 0);
        var speed = cat.Velocity.Length();
        cat.Velocity = Vector2.Zero;
        Test.RunUntil(() => cat.State == UnitStateType.Combat);
        return speed;
    }

    /// <summary>Runs the battle and returns each unit's changes of life, one per frame in which it changed. Losses are positive.</summary>
    public List<int>[] Watch(double seconds, params Unit[] units)
    {
        var losses = Array.ConvertAll(units, _ => new List<int>());
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            var before = Array.ConvertAll(units, unit => unit.Life);
            Test.Step();
            foreach (var (i, unit) in units.Index().Where(entry => entry.Item.Life != before[entry.Index]))
                losses[i].Add(before[i] - unit.Life);
        }
        return losses;
    }

    public void Run(double seconds) => _battle.Run(seconds);
    public void Dispose() => _battle.Dispose();
}
