namespace Orvane.Server;

/// <summary>The player's cats. The client reports what it paid, which must be the record's price.</summary>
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
        var price = Math.Max(0, Records.ExperienceFor(unit, level) - unit.Experience);
        Refusal.Unless(cost == price || cost == price / 2 && HasCampaignRun(TimeCampaign.Kind.PowerUpCoinHalf, since: Now));
        Player.PayNormalCoin(cost);
        unit.Level += level;
        unit.Experience = 0;
    }

    [Path("/parties/evolve")]
    public void Evolve(int partyId, int cost, Amount[] items)
    {
        var unit = Player.OwnedUnit(partyId);
        var spec = Records.SpecOf(unit);
        Refusal.Unless(spec is not null && unit.EvolvedCount + 1 < Records.Get<PartyForm>(partyId).Stages.Length);
        var materials = (spec.EvolutiveItems ?? []).Zip(spec.EvolutiveItemCounts ?? [], (id, count) => new Amount(id, count));
        Refusal.Unless(cost == Records.PriceOf(spec, table => table.EvolveCosts) && items.SequenceEqual(materials));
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

    /// <summary>Does nothing: the coins for a surplus common cat were paid when the player obtained it.</summary>
    [Path("/parties/change_coin")]
    public void ChangeToCoins() { }

    [Path("/parties/debug_add", IsForDevelopers = true)]
    public void Add(int partyId)
    {
        Records.Require(nameof(PartyForm), partyId);
        GiveCat(partyId);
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

    /// <summary>The price of the cat's rarity per copy merged into it, plus a fifth of what each level has cost.</summary>
    private (int Coins, int Medals) SalePriceOf(Unit unit)
    {
        if (Records.SpecOf(unit) is not { } spec || Records.Find<PartyLevelupCostsForm>(spec.LevelCosts) is not { } costs)
            throw new Refusal(Refusal.NotAllowed);
        var levels = Enumerable.Range(1, unit.Level - 1).Sum(level => costs[level] / 5);
        var copies = unit.GradeUpCount + 1;
        return (
            levels + Records.PriceOf(spec, table => table.SellNormalCoins) * copies,
            Records.PriceOf(spec, table => table.SellMedals) * copies);
    }
}

/// <summary>An item id and count that a client pays.</summary>
internal sealed record Amount(int Id, int Cnt);
