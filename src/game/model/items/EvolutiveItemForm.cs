using Orvane.Assets;

namespace Orvane;

/// <summary>A material that units evolve with.</summary>
public sealed class EvolutiveItemForm : Form
{
    public readonly string description = "";
    public readonly RarityType rarity;
    public readonly SpriteContainer icon = new();

    /// <summary>Draws whether it drops at this rate.</summary>
    public bool CanGain(float rate) => Game.Current.Random.NextSingle() < rate;
}

public sealed class EvolutiveItemContainer : Container<EvolutiveItemForm>;

public sealed class EvolutiveItemContainers : Containers<EvolutiveItemContainer, EvolutiveItemForm>;
