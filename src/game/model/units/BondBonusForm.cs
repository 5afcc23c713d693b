using Orvane.Assets;

namespace Orvane;

/// <summary>A set of unit families. When enough of them are in one deck, each gains the bonus abilities.</summary>
public sealed class BondBonusForm : Form
{
    private readonly string _description = "";
    private readonly int _necessaryCount;
    private readonly PartyContainers _parties = new();
    private readonly AbilityContainers _abilities = new();

    [NotSaved]
    private List<PartySpecForm>? _partySpecForms;

    [NotSaved]
    private List<int>? _partyIds;

    public string Description => _description;
    public int NecessaryCount => _necessaryCount;
    public PartyForm?[] Parties => _parties.Forms;
    public AbilityForm?[] Abilities => _abilities.Forms;

    /// <summary>Every evolution stage of the member families.</summary>
    public IReadOnlyList<PartySpecForm> PartySpecForms =>
        _partySpecForms ??= [.. Parties.OfType<PartyForm>().SelectMany(family => family.Forms).OfType<PartySpecForm>()];

    /// <summary>The ids of all evolution stages. A family's first stage has the same id as the family.</summary>
    public IReadOnlyList<int> PartyIds => _partyIds ??= [.. PartySpecForms.Select(spec => spec.id)];

    /// <summary>The number of distinct member families among the units.</summary>
    public int ComputeIncludeCount(IEnumerable<Party?> parties) =>
        parties.OfType<Party>().Where(party => PartySpecForms.Contains(party.SpecForm)).Select(party => party.Id).Distinct().Count();

    /// <summary>The bonuses whose condition the units meet. Empty slots are ignored.</summary>
    public static List<BondBonusForm> CalculateDeck(IReadOnlyCollection<Party?> parties) =>
    [
        .. parties.OfType<Party>()
            .SelectMany(party => party.SpecForm.BondBonuses).OfType<BondBonusForm>().Distinct()
            .Where(bonus => bonus.ComputeIncludeCount(parties) >= bonus.NecessaryCount),
    ];

    /// <summary>What the bonuses of these units give to the ship.</summary>
    public static IEnumerable<AbilityForm> FindShipAbilities(IReadOnlyCollection<Party?> parties) =>
        CalculateDeck(parties).SelectMany(bonus => bonus.Abilities).OfType<AbilityForm>()
            .Where(ability => ability.Type is AbilityType.Ship or AbilityType.Common);
}

public sealed class BondBonusContainer : Container<BondBonusForm>;

public sealed class BondBonusContainers : Containers<BondBonusContainer, BondBonusForm>;
