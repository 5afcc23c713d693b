namespace Orvane.Utils;

public static class LayerUtil
{
    /// <summary>Puts an object, with all below it if wanted, on a layer.</summary>
    public static void SetLayer(GameObject? target, int layerNo, bool needSetChildrens = true)
    {
        if (!target.IsAlive())
            return;
        target.Layer = layerNo;
        if (!needSetChildrens)
            return;
        foreach (var child in target.Children)
            SetLayer(child, layerNo);
    }
}
