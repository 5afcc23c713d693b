namespace Orvane;

/// <summary>Builds the parameter of a single-player battle, for <see cref="BattleController.Challenge"/>.</summary>
public static class SoloBattle
{
    /// <summary>The player fights with the current deck and ship. The helper's unit follows the deck's five slots.</summary>
    public static BattleParameter CreateParameter(QuestParameter quest, Friend? helper)
    {
        var data = GameData.Instance;
        List<Party?> units = [.. data.Parties.Deck.Current];
        if (helper?.Party is { } lent)
        {
            lent.SetHelp(true);
            units.Add(lent);
        }

        var shared = new BattleParameter.SharedProperty { ship = data.Ships.Current, parties = new() { [0] = [.. units] } };
        shared.AddTreasureEffects();
        NetplayPropertyUtil.SetRoomCustomProperty(BattleParameter.SharedProperty.Key, shared.Serialize());
        return new BattleParameter { questParameter = quest, sharedProperty = shared, Friend = helper };
    }
}
