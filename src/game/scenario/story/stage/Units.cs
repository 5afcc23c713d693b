/*
 * Gives the story stage its concrete actors; only the party unit adds a step, hiding a magician's
 * cast background before the usual walk.
 */
namespace Orvane.Stories.Units;

public sealed class PartyUnit : StoryUnit
{
    protected override void OnStep()
    {
        if (SpecForm is PartySpecForm { type: UnitType.Magician })
            Controller.HideMagicCastBg();
        base.OnStep();
    }
}

public sealed class EnemyUnit : StoryUnit;

/// <summary>An actor that appears only in stories.</summary>
public sealed class ActorUnit : StoryUnit;
