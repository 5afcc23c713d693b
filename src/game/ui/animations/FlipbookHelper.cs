namespace Orvane;

/// <summary>Replaces the character that is shown under an object.</summary>
internal static class FlipbookHelper
{
    /// <summary>Returns the object's children to the pool. They are hidden at once, although the pool takes them a frame later.</summary>
    public static void Clear(GameObject root)
    {
        foreach (var child in root.Children.Reverse().ToArray())
        {
            child.ActiveSelf = false;
            GameObjectPool.Destroy(child);
        }
    }

    /// <summary>Returns the root's animation, bound to the new character, or null if no character could be created.</summary>
    public static FlipbookAnimation? Replace(GameObject root, FlipbookReference? reference, Action<FlipbookAnimation>? animate)
    {
        Clear(root);
        if (reference?.Create(root) is not { } player)
            return null;
        var animation = Bind(root, player);
        animate?.Invoke(animation);
        return animation;
    }

    public static FlipbookAnimation Bind(GameObject root, SpritePlayer player)
    {
        var animation = root.GetOrAdd<FlipbookAnimation>();
        animation.Flipbook = player;
        animation.Initialize(frameInitial: -1, rateTime: 0);
        return animation;
    }

    /// <summary>Shows the root, empties each of its children and creates one item's character under each, in order.</summary>
    public static void FillSlots<T>(GameObject root, IReadOnlyList<T> items, Action<GameObject, T> create)
    {
        root.ActiveSelf = true;
        foreach (var slot in root.Children)
            Clear(slot);
        for (var i = 0; i < items.Count; i++)
            create(root.Children[i], items[i]);
    }
}
