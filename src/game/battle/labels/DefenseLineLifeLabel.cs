namespace Orvane.Battles;

/// <summary>Shows the ship's life as "current/max".</summary>
public sealed class DefenseLineLifeLabel : Component
{
    private readonly Text _text = null!;

    public int Value { get; private set; } = -1;
    public int Max { get; private set; } = -1;

    public void Show() => Object.ActiveSelf = true;
    public void Hide() => Object.ActiveSelf = false;

    public void Set(int value, int max)
    {
        if (Value == value && Max == max)
            return;
        (Value, Max) = (value, max);
        _text.Content = $"{value}/{max}";
    }
}
