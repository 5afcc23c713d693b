namespace Orvane;

/// <summary>The model behind a battle unit: one of the player's cats or an enemy.</summary>
public interface ICharacter
{
    int Level { get; }
}
