using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>The ship bonus given by a world's treasures. It scales with their rarity.</summary>
public sealed class TreasurePowerForm : Form
{
    public readonly string description = "";
    private readonly StageContainer _world = new();
    private readonly TreasureContainers _treasures = new();
    private readonly StatusEffectContainers _effects = new();

    /// <summary>The strength of each effect when all treasures are gold.</summary>
    private readonly float[] _values = [];
    public readonly SpriteContainer icon = new();

    public World? World => _world.Form as World;
    public TreasureForm?[] Treasures => _treasures.Forms;
    public StatusEffectForm?[] Effects => _effects.Forms;
    public IReadOnlyList<float> Values => _values;
}

public sealed class TreasurePowerContainer : Container<TreasurePowerForm>;

public sealed class TreasurePowerContainers : Containers<TreasurePowerContainer, TreasurePowerForm>;
