using Orvane.Assets;

namespace Orvane;

/// <summary>The experience, or the equal number of coins, needed to go from each level to the next.</summary>
public sealed class PartyLevelupCostsForm : Form
{
    private readonly int[] _levels = [];
    private readonly int[] _coins = [];

    public int this[int level] => _coins[Array.IndexOf(_levels, level)];

    public bool Has(int level) => Array.IndexOf(_levels, level) is >= 0 and var index && index < _coins.Length;
}

public sealed class PartyLevelupCostsContainer : Container<PartyLevelupCostsForm>;

public sealed class PartyLevelupCostsContainers : Containers<PartyLevelupCostsContainer, PartyLevelupCostsForm>;
