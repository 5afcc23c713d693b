using Orvane.Assets;

namespace Orvane;

/// <summary>A cat's skill: the effects it gets for one launch, each with its strength.</summary>
public sealed class SkillForm : Form
{
    private readonly string _description = "";
    private readonly StatusEffectContainers _effects = new();
    private readonly float[] _values = [];

    public string DisplayName => displayName;
    public string Description => _description;

    /// <summary>The description in one short line, to be read during the cut-in.</summary>
    public string Summary => SkillSummaries.Find(id);

    public StatusEffectForm?[] Effects => _effects.Forms;
    public float[] Values => _values;
}

public sealed class SkillContainer : Container<SkillForm>;

public sealed class SkillContainers : Containers<SkillContainer, SkillForm>;
