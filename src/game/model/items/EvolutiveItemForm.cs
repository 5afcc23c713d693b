using Orvane.Assets;

namespace Orvane;

/// <summary>A material used to evolve units.</summary>
public sealed class EvolutiveItemForm : Form
{
    public readonly string description = "";
    public readonly RarityType rarity;
    public readonly SpriteContainer icon = new();

    /// <summary>Rolls for a drop with the given probability.</summary>
    public bool CanGain(float rate) => Game.Current.Random.NextSingle() < rate;
}

public sealed class EvolutiveItemContainer : Container<EvolutiveItemForm>;

public sealed class EvolutiveItemContainers : Containers<EvolutiveItemContainer, EvolutiveItemForm>;
