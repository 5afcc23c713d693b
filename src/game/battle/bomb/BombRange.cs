using System.Numerics;

namespace Orvane.Battles;

/// <summary>The part of the field that the bomb hits, and the marker that shows its upper edge while the bomb is charged.</summary>
public sealed class BombRange : Component
{
    /// <summary>The bottom-left corner.</summary>
    private readonly GameObject _bombRangeMin = null!;

    /// <summary>The top-right corner. The marker is its child.</summary>
    private readonly GameObject _bombRangeMax = null!;
    private readonly WorldPicture _bombRange = null!;

    public bool IsShown
    {
        get => _bombRange.Object.ActiveSelf;
        set => _bombRange.Object.ActiveSelf = value;
    }

    /// <summary>Shrinks the range to the lower fraction of its full height. Call once per battle.</summary>
    public void SetBombRange(float fraction)
    {
        var max = _bombRangeMax.Position;
        _bombRangeMax.Position = max with { Y = float.Lerp(_bombRangeMin.Position.Y, max.Y, fraction) };
    }

    public List<EnemyUnit> FindEnemies() =>
        UnitManager.OverlapEnemiesWithBox(_bombRangeMin.Position.AsVector2(), _bombRangeMax.Position.AsVector2());

    protected override void OnFrame()
    {
        if (IsShown)
            BlinkBombRange();
    }

    private void BlinkBombRange() => _bombRange.Color = _bombRange.Color.WithAlpha(_bombRange.Color.A > 0.5f ? 0.5f : 1);
}
