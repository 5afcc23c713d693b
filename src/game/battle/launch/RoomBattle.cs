namespace Orvane;

/// <summary>Builds the parameter of a room's battle, for <see cref="BattleController.Challenge"/>.</summary>
public static class RoomBattle
{
    /// <summary>Fixes the order of the players with the units they have selected, and publishes it, which starts the guests.</summary>
    public static BattleParameter StartAsHost(QuestParameter quest)
    {
        var players = NetplayUtil.SortedNetplayPlayerList;
        var slotsEach = Battles.BattleEnergy.SlotCount / players.Length;
        var shared = new BattleParameter.SharedProperty
        {
            ship = GameData.Instance.Ships.Current,
            playerIds = [.. players.Select(player => player.Id)],
            parties = players.Index().ToDictionary(
                entry => entry.Index, entry => PlayerProperty.GetSelectedParties(entry.Item.Properties).Take(slotsEach).ToArray()),
        };
        shared.AddTreasureEffects();
        NetplayPropertyUtil.SetRoomCustomProperty(BattleParameter.SharedProperty.Key, shared.Serialize());

        var parameter = CreateParameter(quest, shared);
        parameter.multiOwnParties = shared.parties[NetplayUtil.PlayerIndex];
        return parameter;
    }

    /// <summary>Null until the master has published a valid battle that includes the local player.</summary>
    public static BattleParameter? FindAsGuest(QuestParameter quest)
    {
        var client = Netplay.Client;
        var shared = new BattleParameter.SharedProperty();
        return !client.IsMaster && shared.Deserialize(client.Room?.Properties.GetValueOrDefault(BattleParameter.SharedProperty.Key))
            && shared.playerIds?.Contains(client.Me.Id) == true
                ? CreateParameter(quest, shared)
                : null;
    }

    private static BattleParameter CreateParameter(QuestParameter quest, BattleParameter.SharedProperty shared) => new()
    {
        questParameter = quest,
        sharedProperty = shared,
        battleMode = BattleMode.Multi,
        IsMasterClient = Netplay.Client.IsMaster,
        MasterClientId = Netplay.Client.Room!.Master!.Id,
        Players = shared.FindPlayers(),
    };
}
