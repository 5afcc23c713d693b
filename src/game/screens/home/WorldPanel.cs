using Orvane.Stages;

namespace Orvane.Homes;

/// <summary>The picture of a world, which leads into it.</summary>
public sealed class WorldPanel : Component
{
    private readonly Picture _worldImage = null!;
    private readonly SpritePlayer[] _cats = null!;
    private Action<WorldPanel> _onPress = null!;

    public World Form { get; private set; } = null!;

    public void Set(World world, Action<WorldPanel> onPress)
    {
        (Form, _onPress) = (world, onPress);
        _worldImage.Sprite = (world.IsLocked ? world.LockWorldHomeImage : world.WorldHomeImage) ?? _worldImage.Sprite;
    }

    public void SetAlpha(float alpha)
    {
        _worldImage.Color = _worldImage.Color.WithAlpha(alpha);
        foreach (var cat in _cats)
            cat.Opacity = alpha;
    }

    private void OnPressPanel() => _onPress(this);
}
