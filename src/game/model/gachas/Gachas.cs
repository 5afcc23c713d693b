namespace Orvane.Gachas;

/// <summary>The free draw in the tutorial.</summary>
public sealed class Tutorial : GachaForm;

public sealed class DuvereCoin : GachaForm;

public class PricedCoin : GachaForm;

/// <summary>A draw with a guaranteed rarity.</summary>
public class FixPricedCoin : PricedCoin;

public sealed class CeilPricedCoin : FixPricedCoin;

public sealed class LimitedTicket : GachaForm;
