namespace Orvane.Engine;

/// <summary>A skeleton: its parts and how they move in each motion. Many skins share one rig.</summary>
public sealed class Rig : IDestroyable, IDisposable
{
    /// <summary>Index of the empty cell.</summary>
    internal const int EmptyCell = 1;

    internal Rig(string name, Box box, IReadOnlyList<RigPart> parts, IReadOnlyList<string> cells, IReadOnlyList<Motion> motions)
    {
        Name = name;
        Box = box;
        Parts = parts;
        Cells = cells;
        Motions = motions;
        FaceParts =
            [.. Enumerable.Range(0, parts.Count).Select(part => motions.Any(motion => motion.IsFace && motion.Tracks[part] is not null))];
        ParentsFirst = [.. Enumerable.Range(0, parts.Count).OrderBy(Depth)];
    }

    public string Name { get; }

    /// <summary>Bounds of the rest pose, including hat and tool. Motions may exceed them.</summary>
    public Box Box { get; }

    /// <summary>In file order.</summary>
    public IReadOnlyList<Motion> Motions { get; }
    public bool IsDestroyed { get; private set; }

    /// <summary>In drawing order, the rearmost first.</summary>
    internal IReadOnlyList<RigPart> Parts { get; }

    /// <summary>Names of all cells that motions show. Index 0 is the part's default picture, index 1 the empty cell.</summary>
    internal IReadOnlyList<string> Cells { get; }

    /// <summary>For each part, whether a face motion controls it while one overlays the body.</summary>
    internal IReadOnlyList<bool> FaceParts { get; }

    /// <summary>Part indices sorted so that parents come before their children.</summary>
    internal IReadOnlyList<int> ParentsFirst { get; }

    /// <summary>The index of the last motion with this name, or -1.</summary>
    public int IndexOf(string motion)
    {
        var index = Motions.Count - 1;
        while (index >= 0 && Motions[index].Name != motion)
            index--;
        return index;
    }

    /// <summary>Whether any motion has an event with this text.</summary>
    public bool HasEvent(string text) => Motions.Any(motion => motion.Events.Any(entry => entry.Text == text));

    public void Dispose() => IsDestroyed = true;

    private int Depth(int part) => Parts[part].Parent < 0 ? 0 : 1 + Depth(Parts[part].Parent);
}

/// <param name="Parent">Index of the parent part, or -1 for a root part.</param>
/// <param name="X">The pivot in the rest pose, y down.</param>
internal sealed record RigPart(string Name, int Parent, float X, float Y);
