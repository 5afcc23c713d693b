using System.Numerics;

namespace Orvane.ScenarioActions;

/// <summary>Puts the tutorial's arrows and paws on the overlay and takes them off.</summary>
internal static class Marker
{
    public static GameObject Create(string asset, Vector3 position)
    {
        var marker = GlobalAssets.GetAsset<Template>(asset)!.Instantiate();
        Overlay.Instance!.AttachOverlay(marker);
        marker.LocalPosition = position;
        return marker;
    }

    public static void Remove(GameObject marker)
    {
        Overlay.Instance?.DetachOverlay(marker);
        marker.Destroy();
    }
}
