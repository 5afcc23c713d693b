using Orvane.Stages;

namespace Orvane;

/// <summary>Which rooms the room search asks for. A new filter matches every room.</summary>
public sealed class RoomFilterParameter : ControllerParameter
{
    /// <summary>Null for all worlds.</summary>
    public World? world;

    /// <summary>Indexed by <see cref="Difficulty"/>.</summary>
    public readonly bool[] validDifficulties = new bool[Enum.GetValues<Difficulty>().Length];

    /// <summary>Indexed by <see cref="RoomSizeType"/>.</summary>
    public readonly bool[] validRoomSizeTypes = new bool[Enum.GetValues<RoomSizeType>().Length];

    /// <summary>Only rooms whose chapter rewards slate pieces that the player lacks.</summary>
    public bool validSlate;

    /// <summary>Only rooms whose chapter rewards treasures that are not complete.</summary>
    public bool validTreasure;

    public RoomFilterParameter() => Initialize();

    public void Initialize()
    {
        (world, validSlate, validTreasure) = (null, false, false);
        Array.Fill(validDifficulties, true);
        Array.Fill(validRoomSizeTypes, true);
    }
}
