namespace Orvane.Gachas;

/// <summary>The first capsule, which is a gift.</summary>
public sealed class Tutorial : GachaForm;

public sealed class DuvereCoin : GachaForm;

public class PricedCoin : GachaForm;

/// <summary>A draw that is sure to bring something good.</summary>
public class FixPricedCoin : PricedCoin;

public sealed class CeilPricedCoin : FixPricedCoin;

public sealed class LimitedTicket : GachaForm;
