using Orvane.Stages;

namespace Orvane.Homes;

/// <summary>The worlds of one kind, side by side as pages.</summary>
public sealed class WorldView : Component
{
    public readonly ScrollPage scrollPage = null!;

    private readonly GameObject pages = null!;
    private readonly GameObject _empty = null!;

    /// <summary>Drifts by while the worlds rest.</summary>
    private readonly ParticleSystem _particle = null!;
    private readonly List<WorldPage> pageList = [];
    private float _position;
    private bool _isMoving;

    public void Show(IReadOnlyCollection<World> worlds, Action<WorldPanel> onPress)
    {
        foreach (var world in worlds)
            pageList.Add(WorldPage.Create(world, pages, onPress));
        _empty.ActiveSelf = worlds.Count == 0;
        scrollPage.Resize();
    }

    /// <summary>The page of a world; the first one when it has none.</summary>
    public int FindPage(int world) => Math.Max(0, pageList.FindIndex(page => page.Form.id == world));

    /// <summary>Idle menus are drawn less often, but not while the player turns pages.</summary>
    protected override void OnLate()
    {
        var position = scrollPage.Content.Object.LocalPosition.X;
        Hurry(scrollPage.ScrollRect.IsDragged || position != _position);
        _position = position;
    }

    private void Hurry(bool isMoving)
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

    protected override void OnDisabled() => Hurry(false);
}
