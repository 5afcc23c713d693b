/*
 * Draws the tutorial's pointers over battle objects and fixed places. Subclasses of Highlight turn
 * a unit, slot, counter or label into an overlay position and pass it to Spot, SpotFromBelow,
 * PointAt or AddArrow. Arrows collect in ScenarioState.Current.Highlights, while circles go to the
 * shared Hole; both stay after the action ends, until ClearAll removes them. Menu markers are kept
 * in a separate list with its own ClearAll.
 */
using System.Numerics;
using Orvane.Battles;
using Orvane.ImageEffects;

namespace Orvane.ScenarioActions;

/// <summary>
/// Points at something with an arrow, a spotlight or both, until a <see cref="HighlightRemoval"/>. Positions are in the overlay's
/// units: the screen is 16 high and its centre is the origin.
/// </summary>
public abstract class Highlight : ScenarioActionForm
{
    protected const float SmallRadius = 0.78f;
    protected const float LargeRadius = 1.17f;

    protected static Battle Battle => Battle.Instance;

    public static void ClearAll()
    {
        // Markers are destroyed first and the list emptied after, so a second call finds nothing
        // to destroy again.
        ScenarioState.Current.Highlights.ForEach(Marker.Remove);
        ScenarioState.Current.Highlights.Clear();
        Hole.Instance?.Hide();
    }

    protected static Vector3 Over(GameObject target) => Overlay.Instance!.PositionOver(target);

    protected static Vector3 OverSlot(int slot) => Over(Battle.DuverePanel.Units[slot].Object);

    /// <summary>
    /// Registers the arrow for ClearAll; a marker created without this step would stay on the
    /// overlay after a HighlightRemoval.
    /// </summary>
    protected static GameObject AddArrow(Vector3 position)
    {
        var arrow = Marker.Create("HighlightArrow", position);
        ScenarioState.Current.Highlights.Add(arrow);
        return arrow;
    }

    /// <summary>Shows the first circle with an arrow on top of it.</summary>
    protected static void Spot(Vector3 center, float radius, Vector2 arrowOffset = default)
    {
        // The arrow sits on the circle's upper edge: with radius 0.78 and no offset it is 0.78
        // above the center. The offset moves only the arrow, not the circle.
        AddArrow(center + new Vector3(arrowOffset.X, arrowOffset.Y + radius, 0));
        Hole.Instance!.Show(center, radius, Hole.MotionType.Auto);
    }

    /// <summary>The same with the arrow below, where it would otherwise leave the screen or cover the guide's message.</summary>
    protected static void SpotFromBelow(Vector3 center, float radius, Vector2 arrowOffset = default)
    {
        // The negative Y scale flips the arrow so that it points up at the circle from its lower
        // edge.
        AddArrow(center + new Vector3(arrowOffset.X, arrowOffset.Y - radius, 0)).LocalScale = new Vector3(1, -1, 1);
        Hole.Instance!.Show(center, radius, Hole.MotionType.Auto);
    }

    /// <summary>
    /// A unit that was not found still gets an arrow, at the centre of the screen and without the x
    /// and y offset, since the offset belongs only to the second branch.
    /// </summary>
    protected static void PointAt(Unit? unit, float x, float y) =>
        AddArrow(unit is null ? Vector3.Zero : Over(unit.Object) + new Vector3(x, y, 0));
}

/// <summary>Base class for highlights on menu screens, whose markers a <see cref="HighlightRemoval"/> leaves alone.</summary>
public abstract class HighlightForHome : ScenarioActionForm
{
    /// <summary>
    /// The caller creates the marker and hands it over here; from then on ClearAll destroys it.
    /// </summary>
    public static void Add(GameObject marker) => ScenarioState.Current.MenuHighlights.Add(marker);

    public static void ClearAll()
    {
        ScenarioState.Current.MenuHighlights.ForEach(Marker.Remove);
        ScenarioState.Current.MenuHighlights.Clear();
    }
}

public sealed class HighlightRemoval : Highlight
{
    protected override void Execute() => ClearAll();
}

public sealed class HighlightEnemy : Highlight
{
    private readonly int _instanceId;
    private readonly float _x;
    private readonly float _y;

    protected override void Execute() => PointAt(Battle.UnitManager.FindEnemy(_instanceId), _x, _y);
}

public sealed class HighlightParty : Highlight
{
    private readonly int _slotId;
    private readonly float _x;
    private readonly float _y;

    protected override void Execute() => PointAt(Battle.UnitManager.FindParty(_slotId), _x, _y);
}

public sealed class HighlightMagicCount : Highlight
{
    private readonly int _slotId;
    private readonly Vector2 _offset;

    protected override void Execute()
    {
        // Shows nothing if the slot has no unit on the field or the unit has no magic counter.
        if (Battle.UnitManager.FindParty(_slotId)?.MagicCount is { } count)
            Spot(Over(count.Object), SmallRadius, _offset);
    }
}

/// <summary>The launcher when the skill is armed; otherwise the skill counter and the slot.</summary>
public sealed class HighlightSkill : Highlight
{
    private readonly int _slotId;
    private readonly bool _isGo;

    protected override void Execute()
    {
        if (_isGo)
        {
            SpotFromBelow(Over(Battle.UnitSpawner!.Ball.Object), LargeRadius);
            return;
        }
        // Two circles are shown together: SpotFromBelow uses the first for the counter, with its
        // arrow below, and Show2 uses the second for the slot, with its arrow on the upper edge.
        SpotFromBelow(Over(Battle.SkillCountWindow!.Object), SmallRadius);
        AddArrow(OverSlot(_slotId) + Vector3.UnitY * SmallRadius);
        Hole.Instance!.Show2(OverSlot(_slotId), SmallRadius, Hole.MotionType.Auto);
    }
}

public sealed class HighlightSkillCount : Highlight
{
    protected override void Execute() => SpotFromBelow(Over(Battle.SkillCountWindow!.Object), SmallRadius);
}

public sealed class HighlightSkillSlot : Highlight
{
    private readonly int _slotId;

    protected override void Execute() => Spot(OverSlot(_slotId), SmallRadius);
}

public sealed class HighlightWave : Highlight
{
    private const float Radius = 0.6f;

    private readonly Vector2 _offset;

    protected override void Execute() => SpotFromBelow(Over(Battle.WaveManager.HeaderWaveLabel!), Radius, _offset);
}

/// <summary>A fixed place. Without a radius there is only the arrow.</summary>
public class HighlightPosition : Highlight
{
    public readonly Vector3 position;
    public readonly float radius;

    protected override void Execute()
    {
        if (radius > 0)
            Spot(position, radius);
        else
            AddArrow(position);
    }
}

public sealed class HighlightFood : HighlightPosition
{
    /// <summary>
    /// Unlike the base class, this shows the circle even when the radius is zero.
    /// </summary>
    protected override void Execute() => Spot(position, radius);
}

public sealed class HighlightSlot : HighlightPosition
{
    private readonly int _slotId;
    private readonly bool _unhighlightOthers;
    private readonly bool _isActive;

    protected override void Execute()
    {
        for (var slot = 0; slot < BattleEnergy.SlotCount; slot++)
        {
            // The chosen slot is passed true. Others are passed false only if _unhighlightOthers
            // is set and they hold a character: with slot 1 chosen and characters in 0 and 1, slot
            // 0 is switched off and slot 2 is left untouched.
            if (slot == _slotId || _unhighlightOthers && Battle.GetCharacter(slot) is not null)
                Battle.Energy.HighlightDuverePanel(slot == _slotId, slot);
        }
        if (_isActive)
            Battle.Energy.SetActiveDuverePanel(_slotId);
        // With a zero radius the base call only adds the arrow at position, so this circle
        // remains. A positive radius makes the base call Show again, with position and its own
        // radius.
        Hole.Instance!.Show(OverSlot(_slotId), LargeRadius, Hole.MotionType.Auto);
        base.Execute();
    }
}
