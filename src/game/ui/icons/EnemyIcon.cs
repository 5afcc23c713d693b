/*
 * Binds an enemy to the unit tile and sends presses to the callbacks in _event, which is read at
 * each press, so SetEnemy and SetEmpty change how an existing icon reacts.
 */
namespace Orvane.Commons;

/// <summary>The list icon of an enemy.</summary>
public sealed class EnemyIcon : UnitIcon
{
    private UIEvent<EnemyIcon> _event = UIEvent<EnemyIcon>.Null;

    public Enemy? Enemy { get; private set; }

    /// <summary>A null enemy gives an empty slot that ignores presses.</summary>
    public static EnemyIcon Create(Enemy? enemy, GameObject? parent, UIEvent<EnemyIcon>? uiEvent = null)
    {
        var icon = Create<EnemyIcon>(parent, "EnemyIconPrefab");
        if (enemy is null)
            icon.ShowEmptySlot();
        else
            icon.SetEnemy(enemy, uiEvent);
        return icon;
    }

    public void SetEnemy(Enemy enemy, UIEvent<EnemyIcon>? uiEvent)
    {
        Enemy = enemy;
        Object.Name = $"Enemy{enemy.Id}";
        _tile.Set(enemy);
        _event = uiEvent ?? UIEvent<EnemyIcon>.Null;
        // Runs last so that the callback finds Enemy, the tile and _event already set; a later
        // SetEnemy call raises it again.
        _event.onCreate?.Invoke(this);
    }

    /// <summary>Removes the callbacks and hides the level.</summary>
    public void SetEmpty()
    {
        _event = UIEvent<EnemyIcon>.Null;
        HideLevel();
    }

    protected override void RaisePress() => Raise(_event.onPress, this);
    protected override bool RaiseLongPress() => Raise(_event.onLongPress, this);

    private void ShowEmptySlot()
    {
        // Enemy is still null here, because Create calls this instead of SetEnemy.
        _tile.Set(Enemy);
        Object.Get<Picture>()!.TakesTouches = false;
    }
}
