namespace Orvane.Engine;

/// <summary>A body plan: its parts, and how they move in each motion. Many skins share one.</summary>
public sealed class Rig : IMortal, IDisposable
{
    /// <summary>The cell that shows nothing.</summary>
    internal const int Nothing = 1;

    internal Rig(string name, Box box, IReadOnlyList<RigPart> parts, IReadOnlyList<string> cells, IReadOnlyList<Motion> motions)
    {
        Name = name;
        Box = box;
        Parts = parts;
        Cells = cells;
        Motions = motions;
        FaceParts = [.. Enumerable.Range(0, parts.Count).Select(part => motions.Any(motion => motion.IsFace && motion.Tracks[part] is not null))];
        FromRoot = [.. Enumerable.Range(0, parts.Count).OrderBy(Depth)];
    }

    public string Name { get; }

    /// <summary>Around the standing character, with hat and tool. Motions may leave it.</summary>
    public Box Box { get; }

    /// <summary>In the order of the file.</summary>
    public IReadOnlyList<Motion> Motions { get; }
    public bool IsDestroyed { get; private set; }

    /// <summary>In drawing order, the rearmost first.</summary>
    internal IReadOnlyList<RigPart> Parts { get; }

    /// <summary>The names of all cells that motions show; the first is the part's own picture, the second nothing.</summary>
    internal IReadOnlyList<string> Cells { get; }

    /// <summary>Which parts belong to the face motions alone while one is laid over the body.</summary>
    internal IReadOnlyList<bool> FaceParts { get; }

    /// <summary>The parts in an order in which parents come first.</summary>
    internal IReadOnlyList<int> FromRoot { get; }

    /// <summary>-1 when there is none; the last of several of one name.</summary>
    public int IndexOf(string motion)
    {
        var index = Motions.Count - 1;
        while (index >= 0 && Motions[index].Name != motion)
            index--;
        return index;
    }

    /// <summary>Whether any motion has an event of this text.</summary>
    public bool HasEvent(string text) => Motions.Any(motion => motion.Events.Any(entry => entry.Text == text));

    public void Dispose() => IsDestroyed = true;

    private int Depth(int part) => Parts[part].Parent < 0 ? 0 : 1 + Depth(Parts[part].Parent);
}

/// <param name="Parent">Index of the part that it hangs on; -1 for the ground.</param>
/// <param name="X">The point around which it turns, on the standing character, y down.</param>
internal sealed record RigPart(string Name, int Parent, float X, float Y);
