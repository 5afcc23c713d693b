namespace Orvane.Server;

/// <summary>The player's cats. The client reports what it paid, and the server checks that against the minimum price.</summary>
internal sealed class UnitEndpoints : Endpoints
{
    [Path("/parties/find")]
    public object Find() => new { parties = Player.Parties };

    /// <param name="level">How many levels the cat has gained.</param>
    [Path("/parties/power_up")]
    public void PowerUp(int partyId, int cost, int level)
    {
        var unit = Player.OwnedUnit(partyId);
        Refusal.Unless(level >= 1 && level <= Records.MaxLevelOf(unit) - unit.Level);
        Refusal.Unless(cost >= PriceOfLevels(unit, level));
        Player.PayNormalCoin(cost);
        unit.Level += level;
        unit.Experience = 0;
    }

    [Path("/parties/evolve")]
    public void Evolve(int partyId, int cost, Amount[] items)
    {
        var unit = Player.OwnedUnit(partyId);
        if (Records.SpecOf(unit) is { } spec)
        {
            var isPaid = cost >= PriceOf(spec, table => table.EvolveCosts)
                && (spec.EvolutiveItems ?? []).Zip(spec.EvolutiveItemCounts ?? [])
                    .All(item => items.Contains(new Amount(item.First, item.Second)));
            if (!isPaid || unit.EvolvedCount + 1 >= Records.Find<PartyForm>(partyId)!.Stages.Length)
                throw new Refusal(Refusal.NotAllowed);
        }
        Player.PayNormalCoin(cost);
        foreach (var item in items)
            Player.Take(Player.EvolutiveItems, item.Id, item.Cnt);
        unit.EvolvedCount++;
    }

    [Path("/parties/limit_over")]
    public void RaiseLevelCap(int partyId, int consumeItemId)
    {
        var unit = Player.OwnedUnit(partyId);
        Refusal.Unless(unit.GradeUpCount < Unit.MaxGradeUps);
        Refusal.Unless(Records.Find<LimitOver>(consumeItemId)?.Rarity == Records.SpecOf(unit)?.Rarity);
        Player.TakeItem(ItemType.LimitOver, consumeItemId, 1);
        unit.GradeUpCount++;
    }

    [Path("/parties/protect")]
    public void Protect(int partyId, bool isProtect) => Player.OwnedUnit(partyId).IsProtected = isProtect;

    [Path("/parties/sell")]
    public void Sell(int partyId, int coin, int medal)
    {
        var unit = Player.OwnedUnit(partyId);
        Refusal.Unless(!unit.IsProtected && unit.PartyId != Player.User.LeaderPartyId);
        var price = SalePriceOf(unit);
        Refusal.Unless(coin <= price.Coins && medal <= price.Medals);
        Player.AddNormalCoin(price.Coins);
        Player.AddMedal(price.Medals);
        unit.HasParty = false;
        foreach (var deck in Player.Decks)
            deck.PartyIds = Array.ConvertAll(deck.PartyIds, id => id == partyId ? Deck.EmptySlot : id);
    }

    /// <summary>Pays coins for a duplicate of a common cat that already has all its grade-ups.</summary>
    [Path("/parties/change_coin")]
    public void ChangeToCoins(int coin)
    {
        Refusal.Unless(Records.All<RarityTypeTableForm>().Any(table =>
            table.Rarities.Zip(table.SellNormalCoins).Any(price => price.First == Rarity.Normal && coin <= price.Second)));
        Player.AddNormalCoin(coin);
    }

    [Path("/parties/debug_add", IsForDevelopers = true)]
    public void Add(int partyId)
    {
        Records.Require(ResourceType.Party, partyId);
        Player.AddUnit(partyId, Now);
    }

    [Path("/decks/find")]
    public object FindDecks() => new { decks = Player.Decks };

    [Path("/decks/update")]
    public void UpdateDeck(int deckId, int[] partyIds)
    {
        var deck = Player.Decks.Find(deck => deck.DeckId == deckId);
        if (deck is null || partyIds.Length != Deck.SlotCount)
            throw new Refusal(Refusal.NotAllowed);
        var units = partyIds.Where(id => id != Deck.EmptySlot).Select(Player.OwnedUnit).ToList();
        Refusal.Unless(units.Distinct().Count() == units.Count);
        deck.PartyIds = partyIds;
    }

    /// <summary>The experience needed for the levels, minus the experience the cat already has.</summary>
    private int PriceOfLevels(Unit unit, int count)
    {
        var price = Records.ExperienceFor(unit, count) - unit.Experience;
        var isHalf = Records.All<TimeCampaign>().Any(campaign =>
            campaign.TypeId == TimeCampaign.Kind.PowerUpCoinHalf && PeriodOf(campaign.When).IsOpen);
        return isHalf ? price / 2 : price;
    }

    /// <summary>The price of the cat's rarity per copy merged into it, plus a fifth of what each level has cost.</summary>
    private (int Coins, int Medals) SalePriceOf(Unit unit)
    {
        if (Records.SpecOf(unit) is not { } spec || Records.Find<PartyLevelupCostsForm>(spec.LevelCosts) is not { } costs)
            throw new Refusal(Refusal.NotAllowed);
        var levels = Enumerable.Range(1, unit.Level - 1).Sum(level => costs[level] / 5);
        var copies = unit.GradeUpCount + 1;
        return (levels + PriceOf(spec, table => table.SellNormalCoins) * copies, PriceOf(spec, table => table.SellMedals) * copies);
    }

    private int PriceOf(PartySpecForm spec, Func<RarityTypeTableForm, int[]> prices) =>
        Records.Find<RarityTypeTableForm>(spec.RarityTable) is { } table && Array.IndexOf(table.Rarities, spec.Rarity) is >= 0 and var index
            ? prices(table)[index]
            : 0;
}

/// <summary>An item id and count that a client pays.</summary>
internal sealed record Amount(int Id, int Cnt);
