namespace Orvane.Belongings;

/// <summary>The gachas on offer, and their grouping into sets of a single and a multi draw.</summary>
public sealed class GachaBelongings : FormBelongings<GachaForm, Gacha>
{
    [NotSaved]
    private GachaSet[]? _cache;

    /// <summary>All sets, the largest order id first. Offers without a record are left out.</summary>
    public GachaSet[] GachaSets => _cache ??=
    [
        .. _values.Where(gacha => gacha.Form is not null).GroupBy(gacha => gacha.Form!.setId)
            .Select(offers => new GachaSet(offers)).OrderByDescending(set => set.orderId),
    ];

    /// <summary>The price of a single draw in duvere coins, or <see cref="int.MaxValue"/> if none is offered.</summary>
    public int PointGachaMinCost =>
        Find(static gacha => gacha.Form is { gachaType: GachaType.DuvereCoin, gachaCountType: GachaCountType.Single })?.Form!.Cost
            ?? int.MaxValue;

    public List<GachaSet> Find(GachaType type) => [.. GachaSets.Where(set => set.gachaType == type)];

    /// <summary>Replaces one offer after a draw. An offer that has no draws left is removed.</summary>
    public void Set(Gacha gacha)
    {
        Remove(gacha);
        if (gacha.ValidCount)
            Add(gacha);
    }

    public void ClearCache() => _cache = null;

    public override void Initialize()
    {
        base.Initialize();
        ClearCache();
    }

    public sealed class GachaSet
    {
        public readonly GachaType gachaType;
        public readonly int orderId;
        private readonly Dictionary<GachaCountType, Gacha> _gachas = [];

        /// <summary>Where the offers disagree, the last one wins.</summary>
        internal GachaSet(IEnumerable<Gacha> offers)
        {
            foreach (var offer in offers)
            {
                var form = offer.Form!;
                (gachaType, orderId, _gachas[form.gachaCountType]) = (form.gachaType, form.orderId, offer);
            }
        }

        public Gacha? Single => _gachas.GetValueOrDefault(GachaCountType.Single);
        public Gacha? Multi => _gachas.GetValueOrDefault(GachaCountType.Multi);
    }
}
