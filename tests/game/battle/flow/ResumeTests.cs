using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>Saves a real battle, restarts the game and resumes.</summary>
public sealed class ResumeTests : IDisposable
{
    private const int Magician = 40;
    private const int Summoner = 12;
    private const int Itch = 201;

    private readonly BattleGame _game =
        new(chapter: 2, player: "twenty-units", prepare: data => BattleGame.SetDeck(data, Magician, Summoner));

    private static Battle Battle => Battle.Instance;
    private static List<PartyUnit> Cats => Battle.UnitManager.FindPartiesByRank(BossRank.Junior);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Cats_casts_launch_counts_and_the_bomb_charge_are_restored()
    {
        Land(slot: 0).Destroy(0, isContinue: false);
        var magician = Land(slot: 0);
        magician.IncreaseUsedShotCount();
        Land(slot: 1, useSkill: true);
        _game.Run(0.1);
        Battle.Energy.DecreaseBeganBombChargeTime(20);
        var (before, charge) = (Describe(), Battle.Energy.BombChargeRate);
        Assert.Equal([0, 1, -1, -1], Cats.Select(cat => cat.SlotId));

        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
        Restart();
        Assert.Equal(before, Describe());
        Assert.Equal(charge, Battle.Energy.BombChargeRate, 0.01f);
        Assert.Equal(2, Battle.Energy.UnitCreators[Battle.GetCharacter(0)!].SpawnedCount);

        static string[] Describe() => [.. Cats.Select(cat => $"{cat.SlotId} {cat.Form!.id} L{cat.Party.Level} {cat.RemainingShotCount}")];
    }

    [Fact]
    public void Cool_downs_go_on_where_they_were()
    {
        Land(slot: 0);
        _game.Run(Battle.GetCharacter(0)!.Status.spawnInterval);
        Land(slot: 1);
        var before = Battle.Energy.GetRemainingCoolTime(1);
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
        Restart();
        Assert.Equal(0, Battle.Energy.GetRemainingCoolTime(0));
        Assert.InRange(Battle.Energy.GetRemainingCoolTime(1), before - 1.5f, before - 1);
    }

    [Fact]
    public void Enemies_defeated_before_the_interruption_still_count()
    {
        _game.Test.RunUntil(() => Battle.UnitManager.EnemyCount > 0);
        Battle.UnitManager.DestroyEnemies();
        var defeated = Battle.UnitManager.DestroyedEnemyCount.ToDictionary();
        Assert.NotEmpty(defeated);
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
        Restart();
        Assert.Equal(defeated, Battle.UnitManager.DestroyedEnemyCount);
    }

    [Fact]
    public void Effects_gained_after_the_snapshot_are_not_saved_and_a_restored_cat_can_gain_new_ones()
    {
        var cat = Land(slot: 0);
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
        AddItch(cat);
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: false);

        Restart();
        cat = Assert.Single(Cats);
        Assert.Null(FindItch(cat));
        AddItch(cat);
        Assert.True(FindItch(cat)!.IsActive);

        static void AddItch(PartyUnit cat) => cat.AddStatusEffects(
            null, [Asset.Load<StatusEffectForm>(Itch)], 1, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.FinishedStrike);
        static StatusEffect? FindItch(IUnit cat) => cat.StatusEffects.FirstOrDefault(effect => effect.Form!.id == Itch);
    }

    private PartyUnit Land(int slot, bool useSkill = false)
    {
        var cat = PartyUnit.Create(Battle.GetCharacter(slot)!.SpecForm, new(3, -1), slot, Vector2.Zero, useSkill)!;
        _game.Test.RunUntil(() => cat.State == UnitStateType.Combat);
        return cat;
    }

    private void Restart()
    {
        var test = _game.Test;
        // The fixture starts its battle without the server, which must know of a battle to resume it.
        var isKnown = false;
        test.Unlock(Battle.Chapter.Id);
        Net.Instance
            .AddRequest(new StartRequest(Battle.Chapter, Battle.Ship.Id, isMaster: true, isRestore: false, Battle.Chapter.Form!.ConsumeAp))
            .Next(() => isKnown = true)
            .Request(Net.RequestingLevel.Must);
        test.RunUntil(() => isKnown);
        test.Restart();
        test.Step(2);
        test.Game.Scene.Find<MainController>()!.StopRoutines();
        BattleController.Restore();
        test.RunUntil(() => Battle.HasInstance && Battle.IsPlay);
        test.Run(1.2);
    }
}
