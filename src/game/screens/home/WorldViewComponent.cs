using Orvane.Stages;

namespace Orvane.Homes;

/// <summary>The worlds of one kind, side by side as pages.</summary>
public sealed class WorldViewComponent : Component
{
    public readonly ScrollPage scrollPage = null!;

    private readonly GameObject pages = null!;
    private readonly GameObject _empty = null!;

    /// <summary>Plays while the pages are not moving.</summary>
    private readonly ParticleSystem _particle = null!;
    private readonly List<WorldPage> pageList = [];
    private float _position;
    private bool _isMoving;

    /// <summary>Replaces the pages. The current world stays in view if it is still listed.</summary>
    public void Show(IReadOnlyCollection<World> worlds, Action<WorldPanel> onPress)
    {
        var current = pageList.Count > 0 ? pageList[scrollPage.Page].Form.id : 0;
        pages.DestroyChildren();
        pageList.Clear();
        foreach (var world in worlds)
            pageList.Add(WorldPage.Create(world, pages, onPress));
        _empty.ActiveSelf = worlds.Count == 0;
        scrollPage.Resize();
        scrollPage.MovePage(FindPage(current), immediately: true);
    }

    /// <summary>The page index of a world, or 0 if it is not listed.</summary>
    public int FindPage(int world) => Math.Max(0, pageList.FindIndex(page => page.Form.id == world));

    /// <summary>Raises the reduced menu frame rate while the pages move.</summary>
    protected override void OnLate()
    {
        var position = scrollPage.Content.Object.LocalPosition.X;
        SetMoving(scrollPage.ScrollRect.IsDragged || position != _position);
        _position = position;
    }

    private void SetMoving(bool isMoving)
    {
        if (_isMoving == isMoving)
            return;
        _isMoving = isMoving;
        if (isMoving)
            Performance.Instance?.WasteEnergy(this);
        else
            Performance.Instance?.RestituteEnergy(this);
    }

    private void OnValueChangePage() => _particle.Stop();
    private void OnChangedPage() => _particle.Play();

    protected override void OnDisabled() => SetMoving(false);
}
