using Orvane.Assets;
using Orvane.Stages;

namespace Orvane.Commons;

/// <summary>What the event screens share.</summary>
public static class EventHelper
{
    public const string AllRewardsReached = "コンプ達成！";

    public static void ShowRules(Sprite?[] pages) =>
        PopupController.Create<SpriteImagePopupController>(new SpriteImagePopupParameter { title = "ルール説明", sprites = pages });

    /// <summary>Formats a clear time with hundredths, or as dashes if there is none.</summary>
    public static string FormatTime(float seconds) =>
        UIHelper.TimeFormat(seconds, isMilliSecond: true, isZeroPadding: true, isEmptyIfZero: true);

    /// <summary>Requests a world with its areas.</summary>
    public static void AddToRequest(World world) =>
        Form.AddToRequest<StageForm>(world.Areas.Select(area => area.id).Prepend(world.id), Asset.DependencyMode.WithChild);
}
