namespace Orvane;

/// <summary>The screen of the lab tab. Takes a <see cref="ShipPowerUpParameter"/> with the ship to show first.</summary>
public sealed class LabTopController : MenuController
{
    public static string PrefabName => "LabTop";

    protected override FooterStatus Tab => FooterStatus.Lab;

    /// <summary>Grants the ships of completed worlds that the player lacks, and continues once the server has accepted them.</summary>
    public static void CheckMissingShip(Action then)
    {
        var data = GameData.Instance;
        var request = new Ships.AddRequest();
        foreach (var world in data.Chapters.GetNormalWorlds())
        {
            if (world.ChapterReward is { HasShip: true, ShipId: var id } && !data.Ships.Contains(id) && world.IsComplete())
                request.AddShip(id);
        }
        if (request.ShipIds.Count == 0)
        {
            then();
            return;
        }
        Net.Instance.AddRequest(request, _ => AddShips()).Next(then).Request(Net.RequestingLevel.Must, LoadingType.Loading);

        // Added only now, because the server refuses battles and power-ups with a ship that it has not granted.
        void AddShips()
        {
            foreach (var id in request.ShipIds)
                data.Ships.Add(id);
            data.Save();
        }
    }

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new ShipPowerUpParameter { ship = GameData.Instance.Ships.Current };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion) => CheckMissingShip(() =>
    {
        FlipbookReference.DrRezo.AddAssetToRequest();
        GameData.Instance.Ships.AddAssetToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    });
}
