namespace Orvane;

/// <summary>Serialises saved records. Only types reachable from a <see cref="SaveData"/> can be written or read.</summary>
public static class SerializeUtil
{
    private static readonly Local<Graph> Records = new(() => new Graph(new SavedTypes(Game.Current.Library.Code, typeof(SaveData))));

    public static byte[] Serialize(object thing) => Records.Value.Write(thing);

    /// <summary>Returns null if the data is unreadable. Trailing bytes are ignored.</summary>
    public static object? Deserialize(byte[] data) => Records.Value.Read(data);
}
