namespace Orvane;

/// <summary>The collection of treasures. With a <see cref="NormalQuestParameter"/> it shows only that world, over its map.</summary>
public sealed class TreasureSelectController : PopupController
{
    public static string PrefabName => "TreasureSelect";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        RepairTresurePowers();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.TreasurePowers.AddAssetToRequest(Asset.DependencyMode.WithChild);
        GameData.Instance.Chapters.AddTreasureWorldBgToRequest();
        // A guest can find treasures in worlds that they have not reached.
        foreach (var power in GameData.Instance.TreasurePowers.Belongings)
            power.Form!.World?.AddTreasureWorldBgToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    /// <summary>Gives every reached world a page, by adding an empty power in memory where no treasure has been found yet.</summary>
    private static void RepairTresurePowers() => GameData.Instance.TreasurePowers.Add(
        GameData.Instance.Chapters.GetNormalWorlds().Select(world => world.TreasurePower).OfType<TreasurePowerForm>());
}
