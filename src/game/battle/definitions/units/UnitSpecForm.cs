using System.Numerics;
using Orvane.Assets;

namespace Orvane;

/// <summary>Master data shared by cats, enemies and story actors.</summary>
public abstract class UnitSpecForm : DurationForm
{
    /// <summary>Name of a custom template. Empty for most units, which share the default one.</summary>
    public readonly string prefabName = "";

    /// <summary>Whether the unit may turn to face the other way.</summary>
    public readonly bool flippable = true;

    public readonly SpriteContainer icon = new();
    public readonly ElementType elementType;
    public readonly SizeType sizeType;
    public readonly string tribalName = "";
    public readonly BossRank bossRank;
    public readonly float combatAttackInterval = 1;
    public readonly float combatVelocity;

    /// <summary>The radius within which a foe is attacked.</summary>
    public readonly float attackTriggerRange = 1;

    public readonly Vector2 attackTriggerOffset;

    /// <summary>Radius of the area attack; 0 if the unit has none.</summary>
    public readonly float areaBlastRange = 1.2f;

    public readonly Vector2 areaBlastOffset;

    /// <summary>The radius within which a foe makes the unit flee.</summary>
    public readonly float escapeTriggerRange;

    /// <summary>Parts of the animation that always face the same way.</summary>
    public readonly string[] noFlippers = [];

    /// <summary>Parts that show another cell when the unit turns, with the cells for either side.</summary>
    public readonly string[] flipperPartNames = [];

    /// <inheritdoc cref="flipperPartNames"/>
    public readonly string[] flipperLeftCellNames = [];

    /// <inheritdoc cref="flipperPartNames"/>
    public readonly string[] flipperRightCellNames = [];

    protected readonly AbilityContainers _abilities = new();

    private FlipbookReference _flipbookRef = new();

    public virtual FlipbookReference FlipbookRef
    {
        get => _flipbookRef;
        set => _flipbookRef = value;
    }

    /// <summary>The tribe's number.</summary>
    public int TribalType => Asset.Load<TribalDictionary>("TribalDictionary.asset")!.GetTribalType(tribalName);

    /// <summary>Whether a combat attack hits every foe around the unit.</summary>
    public bool IsBlast => areaBlastRange > 0;

    public IReadOnlyList<AbilityForm> Abilities => [.. _abilities.Forms.OfType<AbilityForm>()];
}
