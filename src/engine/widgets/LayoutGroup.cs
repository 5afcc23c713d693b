using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Positions the active children of its object in order. The layout is updated automatically once per frame; call <see
/// cref="Rectangle.LayOut"/> to update it immediately.
/// </summary>
[Needs(typeof(Rectangle))]
public abstract class LayoutGroup : Component, IPreferredSize
{
    private readonly List<GameObject> _members = [];
    private Margins _padding;
    private Alignment _align;

    public Margins Padding
    {
        get => _padding;
        set => Change(ref _padding, value);
    }

    /// <summary>The position of the content when the rectangle is larger than it.</summary>
    public Alignment Align
    {
        get => _align;
        set => Change(ref _align, value);
    }

    public Vector2 PreferredSize
    {
        get
        {
            Gather();
            return Measure(_members) + PaddingSize;
        }
    }

    private Vector2 PaddingSize => new(_padding.Left + _padding.Right, _padding.Top + _padding.Bottom);

    internal void Arrange()
    {
        Gather();
        var box = Object.Rectangle!.Box;
        var free = box.Size - PaddingSize - Measure(_members);
        var part = _align.ToFraction();
        Place(_members, new Vector2(
            box.Min.X + _padding.Left + free.X * part.X,
            box.Max.Y - _padding.Top - free.Y * (1 - part.Y)));
    }

    internal override void OnAttached() => Object.Rectangle!.LayOutLater();

    /// <summary>The size that the members need, without the padding.</summary>
    protected abstract Vector2 Measure(IReadOnlyList<GameObject> members);

    /// <summary>Positions the members, starting at the upper left corner of the measured area.</summary>
    protected abstract void Place(IReadOnlyList<GameObject> members, Vector2 corner);

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        Object.Rectangle!.LayOutLater();
    }

    protected static Vector2 CellSizeOf(GameObject member)
    {
        var size = member.Rectangle!.Size;
        return member.Get<LayoutElement>() is { } element
            ? new Vector2(element.PreferredWidth ?? size.X, element.PreferredHeight ?? size.Y)
            : size;
    }

    /// <summary>Centres a member in its cell.</summary>
    protected static void Put(GameObject member, Vector2 corner, Vector2 cell)
    {
        var rectangle = member.Rectangle!;
        var place = corner + new Vector2(cell.X, -cell.Y) / 2 + (rectangle.Pivot - new Vector2(0.5f)) * rectangle.Size;
        member.LocalPosition = new Vector3(place, member.LocalPosition.Z);
    }

    private void Gather()
    {
        _members.Clear();
        foreach (var child in Object.Children)
        {
            if (!child.ActiveSelf || child.Get<LayoutElement>() is { IgnoresLayout: true })
                continue;
            child.GetOrAdd<Rectangle>();
            _members.Add(child);
        }
    }
}
