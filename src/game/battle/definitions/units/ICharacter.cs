namespace Orvane;

/// <summary>Who fights as a unit: a cat of the player or an enemy.</summary>
public interface ICharacter
{
    int Level { get; }
}
