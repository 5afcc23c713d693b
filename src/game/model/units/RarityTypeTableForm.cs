/*
 * Finds a rarity's position in one array and reads the amount at the same position in another. The
 * getters do not check their input, so ask Has first when a rarity may be missing.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>Evolution costs and selling prices by rarity, as parallel arrays.</summary>
public sealed class RarityTypeTableForm : Form
{
    private readonly RarityType[] _rarityTypes = [];
    private readonly int[] _evolveCosts = [];
    private readonly int[] _sellNormalCoins = [];
    private readonly int[] _sellMedals = [];

    /// <summary>
    /// The row must exist in all three amount arrays: a rarity at index 3 needs at least four
    /// entries in each.
    /// </summary>
    public bool Has(RarityType rarityType) => Array.IndexOf(_rarityTypes, rarityType) is >= 0 and var index
        && index < Math.Min(_evolveCosts.Length, Math.Min(_sellNormalCoins.Length, _sellMedals.Length));

    public int GetEvolveCost(RarityType rarityType) => AmountFor(_evolveCosts, rarityType);
    public int GetSellNormalCoin(RarityType rarityType) => AmountFor(_sellNormalCoins, rarityType);
    public int GetSellMedal(RarityType rarityType) => AmountFor(_sellMedals, rarityType);

    /// <summary>
    /// An unlisted rarity gives index -1, which throws.
    /// </summary>
    private int AmountFor(int[] amounts, RarityType rarityType) => amounts[Array.IndexOf(_rarityTypes, rarityType)];
}

public sealed class RarityTypeTableContainer : Container<RarityTypeTableForm>;

public sealed class RarityTypeTablesContainers : Containers<RarityTypeTableContainer, RarityTypeTableForm>;
