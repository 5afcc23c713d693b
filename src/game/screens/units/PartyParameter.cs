namespace Orvane;

/// <summary>The parameter of the unit detail popup, and the base of the other unit screens' parameters.</summary>
public class PartyParameter : ControllerParameter
{
    /// <summary>The unit to show, or the one chosen on a selection screen.</summary>
    public Party? selectedCharacter;

    /// <summary>Whether the player owns the unit, and so can lock it.</summary>
    public bool isMine;

    /// <summary>Whether to show the units' bonuses in the open challenge quest.</summary>
    public bool isVisibleUnitBonus;

    private Friend? _friend;

    /// <summary>The player who lends the unit. Setting it clears <see cref="isMine"/>.</summary>
    public Friend? friend
    {
        get => _friend;
        set => (_friend, isMine) = (value, false);
    }
}
