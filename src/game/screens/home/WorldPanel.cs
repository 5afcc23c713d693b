/*
 * Fills a world's picture and its cats from the World given to Set, and hands taps to the callback
 * given with it. Set must run before a tap can arrive, since _onPress has no value until then.
 */
using Orvane.Stages;

namespace Orvane.Homes;

/// <summary>The tappable picture of a world.</summary>
public sealed class WorldPanel : Component
{
    private readonly Picture _worldImage = null!;
    private readonly SpritePlayer[] _cats = null!;

    /// <summary>Skins of the cats on the islands; each world takes the next <c>_cats.Length</c> of them.</summary>
    private readonly Skin[] _inhabitants = null!;
    private Action<WorldPanel> _onPress = null!;

    public World Form { get; private set; } = null!;

    public void Set(World world, Action<WorldPanel> onPress)
    {
        (Form, _onPress) = (world, onPress);
        // A world without an image for its state keeps the sprite that is already shown.
        _worldImage.Sprite = (world.IsLocked ? world.LockWorldHomeImage : world.WorldHomeImage) ?? _worldImage.Sprite;
        for (var i = 0; i < _cats.Length; i++)
        {
            _cats[i].Object.ActiveSelf = !world.IsLocked;
            // With 3 cats and 8 skins, world 2 takes skins 3, 4 and 5, and world 3 takes 6, 7 and
            // 0. Max treats numbers below 1 like world 1, which keeps the index from going
            // negative.
            _cats[i].Skin = _inhabitants[(Math.Max(0, world.No - 1) * _cats.Length + i) % _inhabitants.Length];
        }
    }

    public void SetAlpha(float alpha)
    {
        _worldImage.Color = _worldImage.Color.WithAlpha(alpha);
        foreach (var cat in _cats)
            cat.Opacity = alpha;
    }

    private void OnPressPanel() => _onPress(this);
}
