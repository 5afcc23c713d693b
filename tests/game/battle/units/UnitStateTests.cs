using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class UnitStateTests
{
    [Theory]
    [InlineData(200, 5000, 1)]
    [InlineData(250, 5000, -4250)]
    [InlineData(200, 800, 0)]
    public void An_indomitable_unit_survives_one_heavy_hit(int before, int hit, int life)
    {
        using var ground = new PhysicsBattle();
        var cat = ground.AddCat(default);
        cat.UnitStateManager.SetOriginalStatus(new PartyStatus { life = 1000, bitOptions = UnitStatus.BitOptions.Indomitable });
        cat.UnitStateManager.SetInitialDamageCount(before);
        cat.IncreaseLife(-hit);
        Assert.Equal(life, cat.Life);
    }

    [Fact]
    public void Damage_is_clamped_to_the_maximum_value()
    {
        using var ground = new PhysicsBattle();
        var cat = ground.AddCat(default);
        cat.IncreaseLife(-20_000_000);
        cat.IncreaseLife(-5);
        Assert.Equal(Consts.MaxValue, cat.UnitStateManager.DamageCount);
        cat.IncreaseLife(int.MaxValue);
        Assert.Equal(0, cat.UnitStateManager.DamageCount);
    }

    [Fact]
    public void A_second_freeze_extends_but_never_shortens_the_first()
    {
        using var ground = new PhysicsBattle { ElapsedTime = 10 };
        var state = ground.AddCat(default).UnitStateManager;
        state.Freeze(2);
        ground.ElapsedTime = 11;
        state.Freeze(1);
        Assert.Equal(12, state.FreezedTime);
        state.Freeze(3);
        Assert.Equal(14, state.FreezedTime);
        ground.ElapsedTime = 14;
        Assert.False(state.IsFreezing);
    }

    [Theory]
    [InlineData(0.5f, 1, 500)]
    [InlineData(1, 1, 1000)]
    [InlineData(50, 0.5f, 25)]
    public void Poison_deals_a_fraction_of_life_or_fixed_points(float damage, float rate, int taken)
    {
        using var ground = new PhysicsBattle();
        var cat = ground.AddCat(default);
        cat.UnitStateManager.SetOriginalStatus(new PartyStatus { life = 1000, poisonRate = rate });
        cat.DamageByPoison(damage, new GameObjectContainer());
        Assert.Equal(1000 - taken, cat.Life);
        Assert.Equal([taken], cat.Object.Get<StubNetplayController>()!.Numbers);
    }

    [Fact]
    public void An_effect_that_starts_on_landing_starts_at_once_only_on_a_landed_cat()
    {
        using var ground = new PhysicsBattle();
        var effect = FakeBattle.Record<StatusEffectForm>("""{ "id": 900001, "kind": "SuperArmor", "startTiming": "FinishedStrike" }""");
        var flying = ground.AddCat(default, UnitStateType.Strike);
        var landed = ground.AddCat(default);
        foreach (var cat in new[] { flying, landed })
            cat.AddStatusEffects(null, [effect], 1, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.Auto);
        Assert.False(flying.Status.HasBitOptions(UnitStatus.BitOptions.SuperArmor));
        Assert.True(landed.Status.HasBitOptions(UnitStatus.BitOptions.SuperArmor));

        landed.RemoveStatusEffect(effect);
        Assert.False(landed.Status.HasBitOptions(UnitStatus.BitOptions.SuperArmor));
    }
}
