namespace Orvane.Engine;

/// <summary>Overrides how the parent's layout group treats this object.</summary>
[Needs(typeof(Rectangle))]
public sealed class LayoutElement : Component
{
    private float? _preferredWidth;
    private float? _preferredHeight;
    private bool _ignoresLayout;

    /// <summary>The space that the group reserves for the object, or null to use its rectangle's size.</summary>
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

    /// <summary>Excludes the object from the layout, for example a background or a badge.</summary>
    public bool IgnoresLayout
    {
        get => _ignoresLayout;
        set
        {
            _ignoresLayout = value;
            Object.Parent?.Rectangle?.LayOutLater();
        }
    }
}
