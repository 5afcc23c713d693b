namespace Orvane.Utils;

public static class LayerUtil
{
    /// <summary>Sets the layer of an object and, optionally, of its descendants.</summary>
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
