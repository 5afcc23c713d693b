/*
 * Casts a spell by looking up one strength for the unit's magic level and handing it, with the
 * same launch id, to each launcher in the form.
 */
using System.Globalization;
using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>The spell a magician casts when a flying ally touches it. Its strength grows with the magic level.</summary>
public sealed class MagicForm : Form
{
    private readonly string _description = "";
    private readonly ShotLauncherContainers _launchers = new();
    private readonly float[] _values = [];

    public string Description => _description;
    public ShotLauncherForm?[] Launchers => _launchers.Forms;

    public string GetDisplayName(int magicLevel) => string.Create(CultureInfo.InvariantCulture, $"{displayName} Lv.{magicLevel}");

    /// <summary>
    /// Level 1 reads the first entry, and levels outside the table use its nearest end: with three
    /// values, level 5 clamps to index 2. An empty table gives 0.
    /// </summary>
    public float GetValue(int magicLevel) => _values.Length == 0 ? 0 : _values[Math.Clamp(magicLevel - 1, 0, _values.Length - 1)];

    public int GetValueInt(int magicLevel) => Growth.RoundUp(GetValue(magicLevel));

    /// <inheritdoc cref="ShotLauncherForm.Shoot"/>
    public void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position)
    {
        var value = GetValue(unit.Status.magicLevel);
        // Null entries are skipped, so the remaining launchers still fire.
        foreach (var launcher in Launchers)
            launcher?.Shoot(unit, strikedUnit, id, position, value, BoostProperties.Magic);
    }
}

public sealed class MagicContainer : Container<MagicForm>;

public sealed class MagicContainers : Containers<MagicContainer, MagicForm>;
