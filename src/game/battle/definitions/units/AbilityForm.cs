using Orvane.Assets;

namespace Orvane;

/// <summary>A passive ability: effects a unit has from the start, each with its strength.</summary>
public sealed class AbilityForm : Form
{
    private readonly string _description = "";
    private readonly StatusEffectContainers _effects = new();
    private readonly float[] _values = [];
    private readonly AbilityType _type;

    public string DisplayName => displayName;
    public string Description => _description;
    public StatusEffectForm?[] Effects => _effects.Forms;
    public float[] Values => _values;
    public AbilityType Type => _type;
}

public sealed class AbilityContainer : Container<AbilityForm>;

public sealed class AbilityContainers : Containers<AbilityContainer, AbilityForm>;
