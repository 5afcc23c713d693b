namespace Orvane.Bench;

/// <summary>Chooses a team by what the screens show of the cats: life, attack, cost and element.</summary>
internal static class TeamChoice
{
    /// <summary>A team of cats that all cost more than this launches too seldom.</summary>
    private const int HighCost = 200;
    private const int MaxCostlyCats = 2;

    /// <summary>About how many scratches are worth one blow in flight.</summary>
    private const int ScratchesPerStrike = 8;

    private static int Coins => GameData.Instance.Player.NormalCoin;

    /// <summary>The five cats that would be worth most if each were raised with its share of the coins.</summary>
    public static Party[] Choose(ChapterForm chapter)
    {
        var ranked = GameData.Instance.Parties.Belongings.OrderByDescending(cat => Worth(cat, chapter)).ToList();
        var surplus = ranked.Where(cat => cat.SpecForm.cost > HighCost).Skip(MaxCostlyCats);
        return [.. ranked.Except(surplus).Take(Consts.DeckPartyCount)];
    }

    /// <summary>The levels that the coins pay for, if the lowest cat is always raised first.</summary>
    public static Dictionary<Party, int> AffordableLevels(Party[] team) => AffordableLevels(team, Coins);

    private static Dictionary<Party, int> AffordableLevels(Party[] team, int coins)
    {
        var levels = team.ToDictionary(cat => cat, cat => cat.Level);
        while (team.Where(cat => levels[cat] < cat.CurrentMaxLevel).MinBy(cat => levels[cat]) is { } lowest)
        {
            levels[lowest]++;
            if (team.Where(cat => levels[cat] > cat.Level).Sum(cat => cat.CalculateNormalCoinForLevelingUp(levels[cat])) <= coins)
                continue;
            levels[lowest]--;
            break;
        }
        return levels;
    }

    private static double Worth(Party cat, ChapterForm chapter)
    {
        var raised = cat.Clone();
        raised.SetLevel(AffordableLevels([cat], Coins / Consts.DeckPartyCount)[cat], resetExperience: true);
        var status = raised.Status;
        var attack = status.strikeAttack + ScratchesPerStrike * status.combatAttack;
        var enemies = (chapter as Chapters.ElementalChapterForm)?.ElementType ?? ElementType.None;
        return (double)status.life * attack * Extend.GetDamageBoostAgainst(status.elementType, enemies) / status.cost;
    }
}
