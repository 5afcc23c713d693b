using System.Numerics;

namespace Orvane.Battles;

/// <summary>Outlines an enemy in white while several cats surround it, so that it can be seen in the crowd.</summary>
public sealed class CrowdOutline : Component
{
    /// <summary>The number of cats that make a crowd.</summary>
    private const int CrowdSize = 2;

    /// <summary>The distance from the enemy's box within which a cat may cover the enemy.</summary>
    private const float Reach = 0.8f;

    private const float FadeSeconds = 0.25f;

    private EnemyUnit? _enemy;
    private float _strength;

    public SpriteOutline? Outline { get; set; }

    protected override void OnFrame()
    {
        _enemy ??= Object.Get<EnemyUnit>()!;
        var step = (float)Time.GameDelta / FadeSeconds;
        _strength = Math.Clamp(_strength + (IsCrowded(_enemy) ? step : -step), 0, 1);
        Outline!.IsEnabled = _strength > 0;
        if (_strength <= 0)
            return;
        Outline.Player = (_enemy.Controller as FlipbookUnitController)?.Flipbook;
        Outline.Color = Color.White.WithAlpha(_strength);
    }

    private static bool IsCrowded(EnemyUnit enemy)
    {
        if (enemy.Life < 1 || UnitManager.Instance is not { } units || enemy.Collider.Collider2D is not BoxCollider box)
            return false;
        var center = enemy.Body.Position + box.Offset;
        var count = 0;
        foreach (var cat in units.CombatParties)
        {
            var gap = Vector2.Max(Vector2.Abs(cat.Body.Position - center) - box.Size / 2, Vector2.Zero);
            if (gap.LengthSquared() < Reach * Reach)
                count++;
        }
        return count >= CrowdSize;
    }
}
