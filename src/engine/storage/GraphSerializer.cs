namespace Orvane.Engine;

/// <summary>
/// Serialises an object and everything it references. Shared references and cycles are preserved. Fields added since the data was
/// written keep their constructor values; removed fields are skipped.
/// </summary>
public sealed class GraphSerializer(SavedTypes types)
{
    internal const byte Version = 1;

    public byte[] Write(object root) => new GraphWriter(types).Write(root);

    /// <summary>Returns the object, or null if the data is unreadable. Trailing bytes are ignored.</summary>
    public object? Read(ReadOnlySpan<byte> data)
    {
        try
        {
            return new GraphReader(types, data).Read();
        }
        catch (Exception error) when (error is not (OutOfMemoryException or InvalidProgramException))
        {
            // Corrupt data can cause almost any exception.
            return null;
        }
    }
}
