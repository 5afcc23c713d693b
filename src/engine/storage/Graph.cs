namespace Orvane.Engine;

/// <summary>
/// Turns an object into bytes and back, with everything that it refers to. What two of them share stays shared, circles too. Fields
/// that have come since the bytes were written keep the value that the constructor gives them; fields that have gone are skipped.
/// </summary>
public sealed class Graph(SavedTypes types)
{
    internal const byte Version = 1;

    public byte[] Write(object root) => new GraphWriter(types).Write(root);

    /// <summary>The object; none when the bytes can't be read. What follows behind its end is ignored.</summary>
    public object? Read(ReadOnlySpan<byte> data)
    {
        try
        {
            return new GraphReader(types, data).Read();
        }
        catch (Exception error) when (error is not (OutOfMemoryException or InvalidProgramException))
        {
            // A damaged record can fail in any way that its bytes can think of.
            return null;
        }
    }
}
