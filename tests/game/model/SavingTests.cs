namespace Orvane.Tests;

public sealed class SavingTests
{
    [Fact]
    public void Game_data_round_trips_through_save_and_load()
    {
        using var game = TestGame.Empty();
        var data = GameData.Instance;
        var party = data.Parties.Add(Asset.Load<PartyForm>(7)!);
        data.Parties.Deck[2][3] = party;
        data.Chapters.Add(1).Complete(60);
        data.Ships.Add(1).SetLevel(ShipEquipmentType.BombRange, 4);
        data.TreasurePowers.AddTreasure(new Treasure(2, TreasureRarityType.Silver));
        data.Slates.Add(Asset.Load<SlatePieceForm>(46)!);
        data.AddGachaTicket(GachaTicket.Type.SuperRareLimited, 2);
        data.Player.AddMedal(12);
        data.Player.Scenarios[1] = -1;
        data.Save();

        var loaded = SaveData.Load<GameData>("gameData")!;
        Assert.NotSame(data, loaded);
        Assert.Equal(
            (12, true, 2),
            (loaded.Player.Medal, loaded.Player.IsTutorialFinished, loaded.GetGachaTicketCount(GachaTicket.Type.SuperRareLimited)));
        Assert.Same(loaded.Parties.Find(7), loaded.Parties.Deck[2][3]);
        Assert.Equal((2, 60), (loaded.Chapters.Find(1)!.StarCount, loaded.Chapters.Find(1)!.BestTime));
        Assert.Equal(4, loaded.Ships.Find(1)!.GetLevel(ShipEquipmentType.BombRange));
        Assert.Equal(0.2f, loaded.TreasurePowers.Find(1)!.PowerRate, 5);
        Assert.Equal(1, loaded.Slates.Find(6)!.SlatePieces.Count);
    }
}
