using Orvane.Assets;

namespace Orvane;

/// <summary>The assets that one character is drawn from: "unit_001" names a template, its motions and its picture.</summary>
public sealed class FlipbookReference
{
    private readonly GameObjectContainer _prefab = new();
    private readonly DataAssetContainer _animation = new();
    private readonly SpriteContainer _texture = new();

    public FlipbookReference() { }

    public FlipbookReference(string name)
    {
        _prefab.Set(name + ".prefab");
        _animation.Set(name + ".asset");
        _texture.Set(name + ".png");
    }

    /// <summary>Whether there is nothing to draw the character from.</summary>
    public bool Empty() => !_animation.IsEnabled || !_texture.IsEnabled;
}
