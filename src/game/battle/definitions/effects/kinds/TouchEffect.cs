/*
 * Funnels the friend and foe strike callbacks into the single hook OnTouched, letting through only
 * the side that _relativeCharacterType selects. Both callbacks are sealed, so a subclass cannot
 * bypass that test.
 */
using Orvane.Battles;

namespace Orvane.StatusEffects;

/// <summary>An effect triggered when the cat touches a unit of the configured side in flight.</summary>
public abstract class TouchEffect : StatusEffectForm
{
    private readonly RelativeCharacterType _relativeCharacterType;

    public sealed override void OnStrikeFriend(IUnit myUnit, IUnit friendUnit, StatusEffect statusEffect)
    {
        if (_relativeCharacterType == RelativeCharacterType.Friends)
            OnTouched(myUnit, friendUnit, statusEffect);
    }

    public sealed override void OnStrikeAttacked(IUnit myUnit, IUnit otherUnit, StatusEffect statusEffect)
    {
        if (_relativeCharacterType == RelativeCharacterType.Foes)
            OnTouched(myUnit, otherUnit, statusEffect);
    }

    /// <summary>
    /// struckUnit can be friend or foe, depending on the configured side.
    /// </summary>
    protected abstract void OnTouched(IUnit myUnit, IUnit struckUnit, StatusEffect statusEffect);
}
