namespace Orvane.Engine;

/// <summary>One motion of a rig. Times are in frames, 30 per second.</summary>
public sealed class Motion
{
    public const double FramesPerSecond = 30;

    internal Motion(
        string name, int length, bool isFace, bool isCut,
        IReadOnlyList<(int Frame, string Text)> events, IReadOnlyDictionary<string, int> labels, IReadOnlyList<MotionTrack?> tracks)
    {
        Name = name;
        Length = length;
        IsFace = isFace;
        IsCut = isCut;
        Events = events;
        Labels = labels;
        Tracks = tracks;
    }

    public string Name { get; }
    public int Length { get; }

    /// <summary>Whether the motion only sets the face and overlays the body's motion. Played on its own, the body idles.</summary>
    public bool IsFace { get; }

    /// <summary>Sorted by frame.</summary>
    public IReadOnlyList<(int Frame, string Text)> Events { get; }

    internal IReadOnlyDictionary<string, int> Labels { get; }

    /// <summary>Whether the motion starts and ends without blending.</summary>
    internal bool IsCut { get; }

    /// <summary>One track per part; null where the part does not move.</summary>
    internal IReadOnlyList<MotionTrack?> Tracks { get; }

    /// <summary>The frame of a label, or -1 if there is no such label.</summary>
    public int FrameOf(string label) => Labels.TryGetValue(label, out var frame) ? frame : -1;
}
