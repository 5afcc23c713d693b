namespace Orvane;

/// <summary>The values of a cat that grow with its level.</summary>
public sealed class GainStatus
{
    public int life;
    public int strikeAttack;
    public int combatAttack = 1;
    public int magicPower;

    public static GainStatus operator *(GainStatus status, float factor) => new()
    {
        life = Growth.Times(status.life, factor),
        strikeAttack = Growth.Times(status.strikeAttack, factor),
        combatAttack = Growth.Times(status.combatAttack, factor),
        magicPower = Growth.Times(status.magicPower, factor),
    };

    /// <param name="maxLevel">The level at which the values reach <paramref name="to"/>.</param>
    public static GainStatus Lerp(GainStatus from, GainStatus to, int level, int maxLevel) => new()
    {
        life = Growth.At(from.life, to.life, level, maxLevel),
        strikeAttack = Growth.At(from.strikeAttack, to.strikeAttack, level, maxLevel),
        combatAttack = Growth.At(from.combatAttack, to.combatAttack, level, maxLevel),
        magicPower = Growth.At(from.magicPower, to.magicPower, level, maxLevel),
    };
}
