using Orvane.Battles;

namespace Orvane.StatusEffects;

/// <summary>Does something whenever the cat touches a friend in flight, or whenever it touches a foe.</summary>
public abstract class Touch : StatusEffectForm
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

    protected abstract void OnTouched(IUnit myUnit, IUnit struckUnit, StatusEffect statusEffect);
}
