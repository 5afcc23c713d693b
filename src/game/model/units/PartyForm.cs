using Orvane.Assets;

namespace Orvane;

/// <summary>A family of units: one cat with its stages of evolution.</summary>
public sealed class PartyForm : Form
{
    private readonly PartySpecContainers _parties = new();

    /// <summary>The evolution stages in order.</summary>
    public PartySpecForm?[] Forms => _parties.Forms;

    public PartySpecForm? BaseSpecForm => Forms.Length > 0 ? Forms[0] : null;

    public int MaxEvolveCount => _parties.Count - 1;
}

public sealed class PartyContainer : Container<PartyForm>;

public sealed class PartyContainers : Containers<PartyContainer, PartyForm>;
