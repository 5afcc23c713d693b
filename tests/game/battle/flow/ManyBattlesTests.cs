using Orvane.Battles;

namespace Orvane.Tests;

public sealed class ManyBattlesTests
{
    [Fact]
    public void Battles_finish_and_clean_up() => Parallel.For(1, 6, seed =>
    {
        using var game = new BattleGame(chapter: seed, seed: seed, level: 2);
        var hasWon = game.Play(new Random(seed), rest: 2.5, error: 0.15f);
        Assert.NotNull(hasWon);
        Assert.True(hasWon == true || seed > 3, $"A beginner has lost stage {seed}.");
        Assert.DoesNotContain(BattleGame.Battle.UnitManager.FindAll(), unit => unit.Life <= 0 && !unit.IsDefenseLine);
        game.Leave();
        Assert.Equal((1, false, 0), (game.Test.Game.Time.Scale, IBattle.HasInstance, game.Test.Game.PauseChanged.Count));
    });

    [Fact]
    public void A_cat_that_is_blown_against_the_ceiling_stays_in_the_field()
    {
        using var battle = new ScriptedBattle();
        var cat = PartyUnit.Create(Asset.Load<PartyForm>(1)!, 0, new(0, 5), default, useSkill: false, level: 1)!;
        battle.Test.RunUntil(() => cat.State == UnitStateType.Combat);
        for (var i = 0; i < 6; i++)
        {
            cat.ExecuteBlow(new(0, -1));
            battle.Run(0.3);
        }
        Assert.InRange(cat.Body.Position.Y, 5, 5.6f);
    }

    /// <summary>Launches at full speed in every direction.</summary>
    [Fact]
    public void Cats_never_fly_out_of_the_field()
    {
        using var game = new BattleGame();
        var form = BattleGame.Battle.GetCharacter(0)!.SpecForm;
        var from = BattleGame.Battle.GetUnitSpawnPosition(Netplay.Client.Me);
        var cats = new List<PartyUnit>();
        for (var angle = 0.1f; angle < MathF.PI; angle += 0.11f)
            cats.Add(PartyUnit.Create(form, new(from.X, from.Y), slotId: 0, new(MathF.Cos(angle), MathF.Sin(angle)), useSkill: false)!);
        for (var i = 0; i < 90; i++)
        {
            game.Test.Step();
            Assert.All(
                cats, cat => Assert.True(cat.Body.Position is { X: > -4.6f and < 4.6f, Y: > -4.6f and < 7 }, $"{cat.Body.Position}"));
        }
    }
}
