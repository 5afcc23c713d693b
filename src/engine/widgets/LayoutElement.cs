namespace Orvane.Engine;

/// <summary>What a group of widgets should know about one of them, where its own size does not say it.</summary>
[Needs(typeof(Rectangle))]
public sealed class LayoutElement : Component
{
    private float? _preferredWidth;
    private float? _preferredHeight;
    private bool _isLeftOut;

    /// <summary>The room that the group keeps for the object; none for the width of its rectangle.</summary>
    public float? PreferredWidth
    {
        get => _preferredWidth;
        set
        {
            _preferredWidth = value;
            Object.Parent?.Rectangle?.LayOutLater();
        }
    }

    /// <inheritdoc cref="PreferredWidth"/>
    public float? PreferredHeight
    {
        get => _preferredHeight;
        set
        {
            _preferredHeight = value;
            Object.Parent?.Rectangle?.LayOutLater();
        }
    }

    /// <summary>True for a background or a badge, which stays where it is and takes no room.</summary>
    public bool IsLeftOut
    {
        get => _isLeftOut;
        set
        {
            _isLeftOut = value;
            Object.Parent?.Rectangle?.LayOutLater();
        }
    }
}
