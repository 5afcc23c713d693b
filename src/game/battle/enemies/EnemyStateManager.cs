using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>The replicated state of an enemy.</summary>
public sealed class EnemyStateManager : UnitStateManager
{
    /// <summary>The battle seconds for which a strike stops an enemy.</summary>
    private const float FreezeDurationByStrikeAttacked = 0.1f;

    /// <summary>The player who last hit the enemy.</summary>
    public RoomPlayer? LastAttacker { get; private set; }

    /// <summary>True while the enemy is entering the field and cannot be hit.</summary>
    public bool IsAppearing { get; private set; } = true;

    /// <summary>Knockback damage accumulated since the last knockback.</summary>
    public float KnockbackDamageCount { get; private set; }

    private EnemyUnit Enemy => (EnemyUnit)Unit;

    public void SetAppearing(bool appearing) => NetplayView.Call(nameof(RPCSetAppearing), Audience.All, appearing);

    /// <param name="value">A negative value starts a knockback.</param>
    public void IncreaseKnockbackDamage(float value) => NetplayView.Call(nameof(RPCIncreaseKnockbackDamage), Audience.All, value);

    public void ExecuteDamage(int damage, bool strikeAttack, float knockbackDamage, bool hitStop) => NetplayView.Call(
        nameof(RPCExecuteDamage), Audience.All, Netplay.Client.Me.Id, Math.Clamp(damage, -Consts.MaxValue, Consts.MaxValue),
        strikeAttack, knockbackDamage, hitStop);

    [RemoteCall]
    private void RPCSetAppearing(bool appearing)
    {
        IsAppearing = appearing;
        Enemy.SetEnabled(!appearing);
    }

    [RemoteCall]
    private void RPCIncreaseKnockbackDamage(float value)
    {
        KnockbackDamageCount += value;
        if (value < 0)
            Enemy.BeginKnockback();
    }

    [RemoteCall(ByAnyone = true)]
    private void RPCExecuteDamage(int playerId, int damage, bool strikeAttack, float knockbackDamage, bool hitStop)
    {
        LastAttacker = Netplay.Client.FindPlayer(playerId);
        AddDamage(Math.Max(0, damage));
        KnockbackDamageCount += knockbackDamage;
        if (hitStop)
            RPCFreeze(FreezeDurationByStrikeAttacked);
    }
}
