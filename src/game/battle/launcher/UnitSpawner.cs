using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>A player's launcher. Everybody in the room sees it.</summary>
public sealed class UnitSpawner : Component
{
    public const string TemplatePath = "NetplayViews/UnitSpawner";

    /// <summary>The slot whose cat it holds.</summary>
    public int CurrentSlot { get; set; } = -1;

    /// <summary>From 0 to 1: how ready it is.</summary>
    public float GaugeValue { get; set; }

    /// <summary>The player's number stays where it is from then on.</summary>
    public bool InvalidMultiUserNumPosition { get; set; }
    public RoomPlayer? Player { get; private set; }

    public void SetPlayer(RoomPlayer player) => Player = player;

    public void ShowArrow(bool on) { }

    /// <summary>The field has moved: labels go back to their places.</summary>
    public void ResetLabelPosition() { }

    public void SetSkillNumber(int value, bool ready) { }
}
