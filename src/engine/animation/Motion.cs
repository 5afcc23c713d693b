namespace Orvane.Engine;

/// <summary>One motion of a rig. All its times are frames, 30 a second.</summary>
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

    /// <summary>It sets the face only and is laid over whatever the body does. Played by itself, the body idles.</summary>
    public bool IsFace { get; }

    /// <summary>In the order of their frames.</summary>
    public IReadOnlyList<(int Frame, string Text)> Events { get; }

    internal IReadOnlyDictionary<string, int> Labels { get; }

    /// <summary>Nothing is blended into it or out of it.</summary>
    internal bool IsCut { get; }

    /// <summary>One a part; none where the part stays at rest.</summary>
    internal IReadOnlyList<MotionTrack?> Tracks { get; }

    /// <summary>The frame of a label, -1 when there is none.</summary>
    public int FrameOf(string label) => Labels.TryGetValue(label, out var frame) ? frame : -1;
}
