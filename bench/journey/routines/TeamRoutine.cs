using Orvane.PartyEvolves;

namespace Orvane.Bench;

/// <summary>Puts the chosen cats into the deck, and raises them with wool, materials and all coins.</summary>
internal sealed class TeamRoutine(Hand hand, Navigator navigator, Diary diary)
{
    private static GameData Data => GameData.Instance;

    public void Improve(ChapterForm chapter)
    {
        var team = TeamChoice.Choose(chapter);
        if (!team.ToHashSet().SetEquals(Data.Parties.Deck.Current!))
            SetDeck(team);
        foreach (var cat in team.Where(cat => cat is { IsMaxLevel: true, IsMaxGradeUp: false }))
            RaiseLevelCap(cat);
        Raise(team);
    }

    private void SetDeck(Party[] team)
    {
        diary.Begin("changing the team");
        navigator.OpenTab("UnitTab");
        hand.Tap("TeamBtn", "MultiSelectBtn", "DissolutionBtn");
        foreach (var cat in team)
            hand.Pick($"{cat.Id}");
        hand.Tap("DecisionBtn");
    }

    private void RaiseLevelCap(Party cat)
    {
        var wool = Data.GetHasLimitOvers().Keys.FirstOrDefault(type => LimitOver.GetRarityType(type) == cat.SpecForm.rarity);
        if (wool == default)
            return;
        diary.Begin($"raising the level cap of cat {cat.Id}");
        navigator.OpenTab("MenuTab");
        hand.Tap("ItemSelectPopupBtn", $"LimitOver{(int)wool}", "UseItemBtn");
        hand.Pick($"{cat.Id}");
        hand.Tap("UseBtn", "\"OK\"");
    }

    private void Raise(Party[] team)
    {
        diary.Begin("raising the cats");
        navigator.OpenTab("UnitTab");
        hand.Tap("GrowthBtn");
        foreach (var cat in team.Where(PartyEvolve.CanEvolve))
            Evolve(cat);
        foreach (var (cat, level) in TeamChoice.AffordableLevels(team).Where(plan => plan.Value > plan.Key.Level))
            PowerUp(cat, level);
    }

    private void Evolve(Party cat)
    {
        hand.Pick($"{cat.Id}");
        hand.Tap("EvolveBtn", "ConfirmEvolveBtn", "OkBtn");
        diary.Note($"  cat {cat.Id} has evolved");
    }

    private void PowerUp(Party cat, int level)
    {
        hand.Pick($"{cat.Id}");
        hand.Tap("PowerUpBtn");
        for (var shown = cat.NextLevel; shown < level; shown++)
            hand.Step("tap LevelUpBtn");
        hand.Tap("BuyBtn");
        hand.Back();
        if (cat.Level != level)
            throw new TourException($"Cat {cat.Id} is at level {cat.Level} after a power-up to {level}.");
    }
}
