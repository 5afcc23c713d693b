/*
 * Opens the popup for a pressed enemy icon and requests the assets of the enemy it will show. The
 * enemy travels in an EnemyParameter, which OnRequestAssets needs to be set because it reads the
 * enemy's id from it.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>Shows one enemy. Takes an <see cref="EnemyParameter"/>.</summary>
public sealed class EnemyDetailController : PopupController
{
    public static string PrefabName => "EnemyDetail";

    /// <summary>Makes an enemy icon open this popup.</summary>
    public static UIEvent<EnemyIcon> OpenOnPress { get; } = new() { onPress = OnPressEnemyIcon };

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        // Opened without a parameter, it shows the first pickup enemy of chapter 1, so that list
        // must not be empty.
        parameter ??= new EnemyParameter { selectedEnemy = Asset.Load<ChapterForm>(1)!.CalculatePickupEnemyList()[0] };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        Form.AddToRequest<EnemySpecForm>(((EnemyParameter)parameter!).selectedEnemy!.Id, Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }

    private static void OnPressEnemyIcon(EnemyIcon icon) =>
        Create<EnemyDetailController>(new EnemyParameter { selectedEnemy = icon.Enemy });
}
