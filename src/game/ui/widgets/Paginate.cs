namespace Orvane;

/// <summary>The marker of one page: one picture when it is the current one, another when it is not.</summary>
public sealed class Paginate : Component
{
    private readonly Picture _current = null!;
    private readonly Picture _default = null!;

    public void SetCurrent(bool isCurrent)
    {
        _current.IsEnabled = isCurrent;
        _default.IsEnabled = !isCurrent;
    }
}
