/*
 * Holds a treasure's static data: its text, its icon, the area where it is found and the power it
 * belongs to.
 */
using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

public sealed class TreasureForm : Form
{
    public readonly string description = "";

    /// <summary>Where it is found.</summary>
    private readonly StageContainer _area = new();
    private readonly TreasurePowerContainer _treasurePower = new();
    public readonly SpriteContainer icon = new();

    /// <summary>
    /// Null when the stage is missing or is not an Area.
    /// </summary>
    public Area? Area => _area.Form as Area;
    public TreasurePowerForm? TreasurePower => _treasurePower.Form;
}

public sealed class TreasureContainer : Container<TreasureForm>;

public sealed class TreasureContainers : Containers<TreasureContainer, TreasureForm>;
